import {doNothing} from '@/foundation/core/functions';
import {BackOfficeProxy} from '@/mw/bo-proxy/BackOfficeProxy';
import {setBoProxy} from '@/mw/bo-proxy/boProxy';
import {Middleware} from '@/mw/Middleware';
import {parts} from '@/mw/startup/parts';

export {CatalogEvent} from '@/foundation/domain';
export {mw} from '@/mw/mw';
export {MWEvent, MWModulesEmitterEvent} from '@/mw/MWEvent';
export {PCType} from '@/mw/parentalControl/PCType';
export {initializeProfilerTag} from '@/mw/startup/marks';

// Makes the middleware while the bundle loads; everyone else reaches it through `@/mw/mw`.
setBoProxy(new BackOfficeProxy());
new Middleware(parts);

// Libraries made for Node look for it. Nothing that the start needs does, so it keeps out of the start's way.
const bufferDelayMs = 5000;
const installBuffer = () => import('buffer').then(({Buffer}) => Object.assign(globalThis, {Buffer}));
if (!('Buffer' in globalThis)) setTimeout(() => void installBuffer().catch(doNothing), bufferDelayMs);
