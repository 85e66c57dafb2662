/*
 * Gathers the name and version of the application and the facts about the device that go with a
 * request for a stream.
 */
import {deviceInfo} from '@/foundation/device';
import {clientMetadataName} from '@/foundation/domain';
import {environment, KnownVarsValues} from '@/foundation/environment';

/** Tells the playback service what asks for a stream. */
export interface ClientMetadata {
  name: string;
  version: string;
  os: {name: string; version: string};
  device: {type: string; manufacturer: string; model: string};
}

/**
 * Read anew at each call; a build without a tag, or with an empty one, reports its version as
 * devBuild.
 */
export const readClientMetadata = async (): Promise<ClientMetadata> => ({
  name: clientMetadataName,
  version: environment.get(KnownVarsValues.buildTag) || 'devBuild',
  os: {name: deviceInfo.getSystemName(), version: deviceInfo.getSystemVersion()},
  device: {
    type: deviceInfo.deviceType,
    manufacturer: deviceInfo.getManufacturer(),
    model: deviceInfo.getModel(),
  },
});
