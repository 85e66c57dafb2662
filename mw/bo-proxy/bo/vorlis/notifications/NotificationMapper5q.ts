/*
 * Turns the JSON of one pushed notification into a CustomNotification or an OSTVNotification. The
 * fields both kinds need are checked first, and a missing or contradictory one throws a
 * ParsingError, so no half-filled object comes out. The delivery window and references are added
 * last, in the same way for both kinds.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {toDate, toList, toObject, toOptionalText, toText, type JsonObject} from '@/foundation/utils/json';
import {
  ActionType,
  CustomNotification,
  OSTVNotification,
  OSTVNotificationType,
  type Notification,
} from '@/mw/bo-proxy/bo/Notification';
import {memberOf} from '../language/answerHelpers';

/**
 * Rejects everything falsy, so an empty text fails like an absent one, and a false condition can
 * be passed as the value to make it throw.
 */
function required<Value>(value: Value | undefined, complaint: string): Value {
  // This Error is the imported class, which takes an error type before the message, not the global
  // one.
  if (!value) throw new Error(ErrorType.ParsingError, complaint);
  return value;
}

/**
 * Contract and payload must agree: "OSTV-1" needs an OSTV payload, while "Own" must come without
 * one. Since create picks the class by the payload alone, this check keeps the class in line with
 * the contract.
 */
function getInterfaceContract({InterfaceContract, OSTV}: JsonObject): string {
  const contract = required(toText(InterfaceContract), 'InterfaceContract is missing in notification');
  if (contract.includes('OSTV'))
    required(OSTV, 'Notification with OSTV interface contract has no OSTV payload');
  else required(!OSTV, 'OSTV payload found in notification without an OSTVH interface contract');
  return contract;
}

const getActionType = (json: JsonObject): ActionType =>
  required(memberOf(ActionType, json['ActionType']), 'Invalid action type found in notification');

const getOSTVNotificationType = ({NotificationType}: JsonObject): OSTVNotificationType =>
  required(
    memberOf(OSTVNotificationType, NotificationType),
    'Invalid OSTV notification type found in notification',
  );

/** A reference reads "sender,identifier,sent": the last field is no part of an alert's id. */
const getReference = ({Reference}: JsonObject): string[] =>
  toList(Reference).map(entry => toText(entry).replace(/,[^,]*$/, ''));

function create(json: JsonObject): Notification {
  // The tuple follows the order of the constructor parameters that both classes share; `as const`
  // keeps its length and types so that it can be spread.
  const head = [
    required(toText(json['SourceId']), 'SourceId is missing is notification'),
    required(toText(json['NotificationInstanceId']), 'NotificationInstanceId is missing in notification'),
    getInterfaceContract(json),
    getActionType(json),
  ] as const;
  // A custom payload is kept as it came, whereas the OSTV payload below is read as text from
  // inside the OSTV object.
  if (!json['OSTV']) {
    return Object.assign(new CustomNotification(...head), {
      text: toOptionalText(json['Text']),
      payload: json['Payload'],
    });
  }
  const ostv = toObject(json['OSTV']);
  return Object.assign(new OSTVNotification(...head, getOSTVNotificationType(ostv)), {
    profileId: toOptionalText(json['ProfileId']),
    recordingId: toOptionalText(json['RecordingId']),
    payload: toOptionalText(ostv['Payload']),
    messageType: toOptionalText(ostv['MessageType']),
  });
}

export const NotificationMapper5q = {
  fromJSON(element: unknown): Notification {
    const json = toObject(element);
    const notification = create(json);
    notification.deliveryWindowStart = toDate(json['DeliveryWindowStart']);
    notification.deliveryWindowEnd = toDate(json['DeliveryWindowEnd']);
    // "a,b,c" becomes "a,b", while "d", having no comma, stays whole.
    notification.reference = getReference(json);
    return notification;
  },
};
