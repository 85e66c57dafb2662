import {commerceDefaults} from './commerceDefaults';
import {contentDefaults} from './contentDefaults';
import {interfaceDefaults} from './interfaceDefaults';
import {sessionDefaults} from './sessionDefaults';

/** The lowest layer of the configuration. */
export const defaults = {...sessionDefaults, ...interfaceDefaults, ...contentDefaults, ...commerceDefaults};
