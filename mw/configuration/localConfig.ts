import type {ConfigurationLayer} from './ConfigurationTree';

export type LocalOverride = ConfigurationLayer & {
  Enabled: boolean;
  /** Asked of the UX manager in place of the schema's version. */
  SchemaVersion?: string;
};

/** For developers: applied while enabled. */
export const localConfig: LocalOverride = {
  Enabled: false,
  Environment: {
    EnabledRemoteZVFD: true,
    UXMURL: 'https://uxm.example',
    UXMTenant: 'tenant',
  },
};
