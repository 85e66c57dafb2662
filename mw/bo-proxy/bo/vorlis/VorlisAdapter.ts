/*
 * Puts the adapter together from groups of operations that share one Connection and one
 * OptionalUXManager. Operations that this back office does not offer are filled in with refusals,
 * so that the joined object covers the BOAdapter interface. The class adds only the closing of the
 * connection when the adapter is cleared.
 */
import {ErrorType} from '@/foundation/core/errors';
import type {BackOfficeOperations, BOAdapter} from '../BOAdapter';
import {composeAdapter, joinOperations, type AdapterEvents} from '../composeAdapter';
import {accountOperationNames, downloadOperationNames} from '../operationNames';
import {refuse, shopRefusals} from '../refusals';
import {Connection} from './Connection';
import {catalogueOperations} from './operations/catalogueOperations';
import {channelOperations} from './operations/channelOperations';
import {cmsOperations} from './operations/cmsOperations';
import {continueWatchingOperations} from './operations/continueWatchingOperations';
import {customerOperations} from './operations/customerOperations';
import {OptionalUXManager} from './operations/OptionalUXManager';
import {pictureOperations} from './operations/pictureOperations';
import {playbackOperations} from './operations/playbackOperations';
import {profileOperations} from './operations/profileOperations';
import {purchaseOperations} from './operations/purchaseOperations';
import {recommendationOperations} from './operations/recommendationOperations';
import {recordingOperations} from './operations/recordingOperations';
import {sessionOperations} from './operations/sessionOperations';
import {watchListOperations} from './operations/watchListOperations';

/**
 * The error type tells a caller whether an operation is refused as NotSupported or as
 * NotImplemented. In a spread the later entry wins, so a name that occurred twice would take its
 * refusal from the lower group.
 */
const refusals = {
  ...shopRefusals,
  ...refuse(ErrorType.NotSupported, [...accountOperationNames, ...downloadOperationNames]),
  ...refuse(ErrorType.NotImplemented, [
    'getAccount',
    'activateAccount',
    'validateAccount',
    'updateAccount',
    'finishAccountRegistration',
    'sendAccountActivationNotification',
  ]),
};

/**
 * Builds a fresh set of operations around a new connection, so nothing made here is shared between
 * two calls.
 */
function assemble(events: AdapterEvents): BackOfficeOperations & {connection: Connection} {
  const connection = new Connection(events);
  const uxManager = new OptionalUXManager();
  // The channel and catalogue operations are kept in constants because they are used twice: as
  // part of the adapter and as helpers for purchases and, in the catalogue's case, for continue
  // watching.
  const channels = channelOperations(connection);
  const catalogue = catalogueOperations(connection);
  // The connection is joined in as a member too, because clear reaches it through this.connection.
  return joinOperations(
    {connection},
    refusals,
    sessionOperations(connection),
    customerOperations(connection, uxManager),
    profileOperations(connection, uxManager),
    cmsOperations(connection, uxManager),
    pictureOperations(),
    channels,
    catalogue,
    watchListOperations(connection),
    continueWatchingOperations(connection, catalogue),
    recommendationOperations(connection),
    recordingOperations(connection),
    purchaseOperations(connection, {...channels, ...catalogue}),
    playbackOperations(connection),
  );
}

/** The version-7 back office, reached through its query language. */
export class VorlisAdapter extends composeAdapter(assemble) implements BOAdapter {
  /**
   * The connection is closed before the inherited clean-up. A reload of the description that is
   * still waiting for its time must not send a request afterwards.
   */
  override clear(): void {
    this.connection.close();
    super.clear();
  }
}
