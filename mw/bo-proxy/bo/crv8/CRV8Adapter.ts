/*
 * Composes the adapter from one Connection on the given events, which the shop operations, the
 * profiles and the viewer lists share.
 */
import type {BOAdapter} from '../BOAdapter';
import {composeAdapter} from '../composeAdapter';
import {Profiles} from './areas/Profiles';
import {ViewerLists} from './areas/ViewerLists';
import {Connection} from './Connection';
import {shopOperations} from './shopOperations';

/** The version-8 back office with its shop. */
export class CRV8Adapter
  extends composeAdapter(events => {
    const connection = new Connection(events);
    return shopOperations(connection, new Profiles(connection), new ViewerLists(connection));
  })
  implements BOAdapter {}
