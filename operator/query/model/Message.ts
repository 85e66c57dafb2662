/*
 * An alert is read here at three levels: the message, its CAP and the infos within that. Message
 * and CAP share one item, so their ids are equal, and each info becomes a resource that mirrors
 * its own fields.
 */
import {to, type Definition, type Items} from './Definition.ts';

const infoMembers = [
  'Language',
  'SenderName',
  'Event',
  'Effective',
  'Expires',
  'Headline',
  'Instruction',
  'Description',
  'CAPResources',
  'CAPParameters',
  'CAPAreas',
];

/** An emergency alert that was pushed in this run. */
export const Message: Definition<Items['Message']> = {
  id: ({id}) => id,
  byId: (id, {run}) => {
    const infos = run.alerts.get(id);
    return infos && {id, infos};
  },
  props: {MessageType: () => 'CAP'},
  relations: {CAP: to('CAP', alert => [alert])},
};

export const CAP: Definition<Items['CAP']> = {
  id: ({id}) => id,
  props: {},
  relations: {CAPInfos: to('CAPInfo', ({infos}) => infos)},
};

export const CAPInfo: Definition<Items['CAPInfo']> = {
  // Infos are told apart by their language alone.
  id: ({Language}) => String(Language),
  props: Object.fromEntries(infoMembers.map(name => [name, info => info[name]])),
};
