/*
 * Asks the UX manager for one version of the configuration, has ZvfdMapper parse and trim the
 * answer, and turns failures into configuration errors. Sending and parsing share one try block,
 * so a malformed answer is reported like a failed request.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {HttpMethods, type CRV8Requester} from '@/foundation/http';
import type {ConfigurationLayer} from './ConfigurationTree';
import {ZvfdMapper} from './ZvfdMapper';

const toRemoteError = (failure: unknown): Error => {
  // The imported Error hides the built-in one, hence `globalThis`.
  const message = failure instanceof globalThis.Error ? failure.message : '';
  if (failure instanceof Error && failure.type === ErrorType.HttpNotFound) {
    const notFound = 'Lack of suitable configuration in configuration service.';
    return new Error(ErrorType.RemoteZvfdNotFound, message || notFound);
  }
  const unavailable = 'The configuration service is not available right now.';
  return new Error(ErrorType.RemoteZvfdUnknownError, message || unavailable);
};

/** The operator's configuration of that version, from the UX manager. */
export const fetchRemoteConfiguration = async (
  requester: Pick<CRV8Requester, 'sendRequest'>,
  version: string,
): Promise<ConfigurationLayer> => {
  Log.debug('UXManager', 'getConfig');
  try {
    const answer = await requester.sendRequest<{configuration?: string}>({
      method: HttpMethods.GET,
      api: 'cms',
      query: `clientconfiguration/versions/${version}`,
      // It holds client passwords and signing keys.
      secret: true,
    });
    return ZvfdMapper.zvfdSectionsFromJson(answer);
  } catch (failure) {
    // Passed on unchanged, so that a caller can tell a device without a network from a service
    // that fails.
    if (failure instanceof Error && failure.type === ErrorType.NetworkNoConnection) throw failure;
    throw toRemoteError(failure);
  }
};
