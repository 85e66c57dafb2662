import {BackOfficeProxy} from '@/mw/bo-proxy/BackOfficeProxy';
import {setBoProxy} from '@/mw/bo-proxy/boProxy';
import {Middleware} from '@/mw/Middleware';
import {parts} from '@/mw/startup/parts';

// Makes the middleware while the bundle loads; everyone else reaches it through `@/mw/mw`.
setBoProxy(new BackOfficeProxy());
new Middleware(parts);
