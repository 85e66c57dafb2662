/*
 * Builds a `CAPMessage` from the outside in: the message takes its id, each info below it takes
 * its own texts, and then the areas, resources and parameters nested in that info are added. The
 * helpers depend only on the JSON they are given and share no state.
 */
import {toDate, toObject, toText, type JsonObject} from '@/foundation/utils/json';
import {CAPInfo, CAPMessage, CAPResource} from '@/mw/bo-proxy/bo/CAPMessage';
import {firstOf, listOf} from '../language/answerHelpers';

const fromCAPAreasDescriptionsJSON = (areas: readonly JsonObject[]): string[] =>
  areas.map(({AreaDesc}) => toText(AreaDesc));

const fromCAPResourcesJSON = (list: readonly JsonObject[]): CAPResource[] =>
  list.map(({ResourceDesc, MimeType, Uri, DerefUri}) => {
    const resource = new CAPResource(toText(ResourceDesc), toText(MimeType));
    // An empty text becomes `undefined`, so that a missing address has only one form.
    resource.uri = toText(Uri) || undefined;
    resource.derefUri = toText(DerefUri) || undefined;
    return resource;
  });

/**
 * A pair that lacks its name or its value is left out. If a name occurs twice, the later value
 * wins, as is usual for a `Map`.
 */
const fromCAPParametersJSON = (list: readonly JsonObject[]): Map<string, string> =>
  new Map(
    list
      .map(({ValueName, Value}) => [toText(ValueName), toText(Value)] as const)
      .filter(([name, value]) => name && value),
  );

function fromCAPInfoJSON(json: JsonObject): CAPInfo {
  const {Language, Event, SenderName, Instruction, Description, Expires} = json;
  const info = new CAPInfo(
    toText(Language),
    toText(Event),
    toText(SenderName),
    toText(Instruction),
    toText(Description),
  );
  info.expires = toDate(Expires);
  info.areasDescriptions = fromCAPAreasDescriptionsJSON(listOf(json, 'CAPAreas', 'CAPArea'));
  info.resources = fromCAPResourcesJSON(listOf(json, 'CAPResources', 'CAPResource'));
  info.params = fromCAPParametersJSON(listOf(json, 'CAPParameters', 'CAPParameter'));
  return info;
}

export const CAPMessageMapper = {
  fromJSON(json: unknown): CAPMessage {
    const message = new CAPMessage(toText(toObject(json)['id']));
    // Container and item are both called `CAP` here. Only the first item is read, so the infos of
    // any further one do not reach the message.
    message.infos = listOf(firstOf(json, 'CAP', 'CAP'), 'CAPInfos', 'CAPInfo').map(fromCAPInfoJSON);
    return message;
  },
};
