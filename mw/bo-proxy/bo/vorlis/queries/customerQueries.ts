/*
 * Builds the requests about the customer account: its data, named properties and consents, its
 * devices, the location update and a single CAP message. Actions on the customer take their target
 * from theCustomer, while device requests address the Cpe resource or the customer's Cpes
 * relation. All of them carry the customer identity except getCAPMessage, which passes none. Two
 * builders can throw before a request exists: theCustomer without an id, and sendLocation without
 * backend support.
 */
import {DeviceManager} from '@/foundation/device';
import {Error, ErrorType} from '@/foundation/core/errors';
import {ConsentState} from '@/foundation/domain';
import type {Device} from '@/mw/customer/Device';
import {mw} from '@/mw/mw';
import {or} from '../language/clauses';
import type {Entries, QueryDescription, RequestRecord} from '../language/QueryDescription';
import {queryProps} from '../language/queryProps';
import {queryUtils} from '../language/queryUtils';
import {resources} from '../language/resources';
import {CpeAction, CustomerAction, Relations, Resources, RootActions} from '../language/vocabulary';
import {customerIdentity} from './identities';
import {mapMediaToResources} from './sharedQueries';

/**
 * Gives the resource and identity part that customer requests spread into their own description. A
 * missing or empty id falls back to the current customer, and if that has none either, it throws,
 * so no request is made with an empty resource id.
 */
function theCustomer(id?: string) {
  const resourceId = id || mw.customer.id;
  if (!resourceId) throw new Error(ErrorType.InvalidParameter, 'Empty customer id');
  return {resourceType: Resources.Customer, resourceId, identity: customerIdentity()};
}

export const getCustomer = () =>
  queryUtils.createRootRelationQuery({
    relationName: Relations.Customers,
    identity: customerIdentity(),
    query: {props: queryProps.props.Customer.basic},
  });

export const updateCustomerNamedProperties = (args: Entries) =>
  queryUtils.createActionQuery({...theCustomer(), actionName: CustomerAction.AddNamedProperties, args});

export function updateCustomerConsent(
  version: string,
  type: string,
  accepted: boolean,
  customerId?: string,
): RequestRecord {
  const value = accepted ? ConsentState.ACCEPT : ConsentState.REJECT;
  // The consent travels as an element with attributes, not as an action argument. An empty version
  // becomes undefined: version '' with accepted false gives the attributes {version: undefined,
  // type} and the value REJECT.
  return queryUtils.createActionQuery({
    ...theCustomer(customerId),
    actionName: CustomerAction.Update,
    elements: [{Consents: [{name: 'Consent', attributes: {version: version || undefined, type}, value}]}],
  });
}

export const consentsQuery = (): QueryDescription => ({props: queryProps.props.Customer.consents});

export const getConsentsInfoList = () =>
  queryUtils.createResourceQuery({...theCustomer(), query: consentsQuery()});

export const getDevices = () =>
  queryUtils.createRootRelationQuery({
    relationName: Relations.Cpes,
    identity: customerIdentity(),
    query: {props: queryProps.props.Cpe.basic},
  });

/**
 * A root action has no resource id, so the customer who gets the device is named by the identity
 * alone.
 */
export const registerDevice = ({id, name}: Device) =>
  queryUtils.createRootActionQuery({
    actionName: RootActions.AddCpeToCustomer,
    identity: customerIdentity(),
    args: {Id: id, Name: name},
  });

export const mapDevicesToResources = (devices: readonly Device[]) => mapMediaToResources(devices);

export const unregisterDevices = (devices: readonly Device[]) =>
  queryUtils.createActionsQuery({
    actionName: CpeAction.Delete,
    resourceType: Resources.Cpe,
    identity: customerIdentity(),
    resources: mapDevicesToResources(devices),
  });

/** The position itself travels in a header of every request. */
export function sendLocation(): RequestRecord {
  // Support is checked first, so a backend without this action leads to a NotSupported error in
  // the caller and not to a failed request.
  if (!resources.isActionSupported(Resources.Cpe, CpeAction.ForceUpdateLocation)) {
    throw new Error(
      ErrorType.NotSupported,
      'Failed to create query to update location - BO do not support ForceUpdateLocation action on Cpe resource',
    );
  }
  return queryUtils.createActionQuery({
    actionName: CpeAction.ForceUpdateLocation,
    resourceType: Resources.Cpe,
    resourceId: DeviceManager.getInstance().getId(),
    identity: customerIdentity(),
  });
}

export function getCAPMessage({
  id,
  languages = [],
}: {
  id: string;
  languages?: readonly string[];
}): RequestRecord {
  const {CAP, CAPInfo, Message} = queryProps.props;
  // One clause per language, so ['en', 'fr'] gives Language==en or Language==fr. The filter
  // applies to the CAPInfos inside the message, not to the message, which is picked by its id.
  const filter = or(...languages.map(language => `Language==${language}`));
  return queryUtils.createResourceQuery({
    resourceType: Resources.Message,
    resourceId: id,
    query: {props: Message.basic, CAP: {props: CAP.basic, CAPInfos: {props: CAPInfo.basic, filter}}},
  });
}
