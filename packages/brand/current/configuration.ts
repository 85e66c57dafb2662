/** The profile of the configuration and the back office that this build starts with. */
export const ZVFF = {Profile: 'kavrintv', BackOffice: 'Prod'};

/** Every profile that this build knows; all else comes from the remote configuration. */
export const baseConfig = {
  Profiles: {
    kavrintv: {
      BackOffices: {
        Prod: {
          Environment: {
            EnabledRemoteZVFD: true,
            UXMURL: 'https://uxm.kavrintv.example',
            UXMTenant: 'kavrintv',
          },
        },
      },
    },
  },
};

/** Laid over every other layer of the build while enabled. */
export const brandedLocalConfig = {Enabled: false};
