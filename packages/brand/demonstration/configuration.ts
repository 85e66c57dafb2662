import {baseConfig as current} from '../current/configuration';

export {brandedLocalConfig, ZVFF} from '../current/configuration';

const {kavrintv} = current.Profiles;
const {Prod} = kavrintv.BackOffices;

/** With a second back office, for installations that offer a choice. */
export const baseConfig = {
  Profiles: {
    kavrintv: {
      ...kavrintv,
      BackOffices: {
        Prod,
        Staging: {Environment: {...Prod.Environment, UXMURL: 'https://uxm.staging.kavrintv.example'}},
      },
    },
  },
};
