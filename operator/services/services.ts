/*
 * Joins the route tables into one handler. Tables of the back office get a token check around
 * their handlers and the service and tenant in front of their keys. The other tables are spread in
 * unchanged, so any check is up to their own handlers. Of two equal keys, the one spread later
 * wins.
 */
import {deploymentOverride} from '../cms/configuration.ts';
import {badRequest, Reply} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import {createRouter, prefixed, type Handler, type Routes} from '../http/routes.ts';
import {queryRoutes} from '../query/routes.ts';
import {controlRoutes} from '../run/control.ts';
import {accountRoutes} from './accounts.ts';
import {bankRoutes} from './bank.ts';
import {catalogueSearchRoutes} from './catalogueSearch.ts';
import {cmsRoutes} from './cms.ts';
import {deviceRoutes, downloadRoutes} from './devices.ts';
import {orderRoutes} from './orders.ts';
import {paymentRoutes} from './payments.ts';
import {pictureRoutes} from './pictures.ts';
import {concurrencyRoutes, playbackRoutes} from './playback.ts';
import {productRoutes} from './products.ts';
import {reportRoutes} from './reports.ts';
import {accountOrGuest, tenant} from './session.ts';
import {subscriptionPaymentRoutes} from './subscriptionPayments.ts';
import {subscriptionRoutes} from './subscriptions.ts';
import {signOnRoutes} from './signOn.ts';
import {signUpPageRoutes} from './signUpPage.ts';
import {streamRoutes} from './streams.ts';
import {viewerActivityRoutes} from './viewerActivity.ts';
import {voucherRoutes} from './vouchers.ts';
import {xmlSignOnRoutes} from './xmlSignOn.ts';

/**
 * The keys become part of the address: `vouchers` is served under `bo/vouchers/kavrin/`. Services
 * made of several tables need distinct keys in them, or the later table hides the earlier.
 */
const backOffice: Record<string, Routes> = {
  accounts: accountRoutes,
  'catalogue-search': catalogueSearchRoutes,
  cms: cmsRoutes,
  'concurrency-control': concurrencyRoutes,
  'device-manager': deviceRoutes,
  'download-manager': downloadRoutes,
  payments: {...paymentRoutes, ...subscriptionPaymentRoutes},
  playback: playbackRoutes,
  shop: {...productRoutes, ...orderRoutes, ...subscriptionRoutes},
  vieweractivity: viewerActivityRoutes,
  vouchers: voucherRoutes,
};

/** Whatever is asked with a stale token is refused, also what anybody may ask without one. */
const checked = (routes: Routes): Routes =>
  Object.fromEntries(
    Object.entries(routes).map(([key, handler]): [string, Handler] => [
      key,
      request => {
        // The account is not passed on; a handler that needs it looks it up again.
        accountOrGuest(request);
        return handler(request);
      },
    ]),
  );

const location: Handler = request => {
  const position = request.header('Crv-Gps-Info');
  // The header may be missing, but if sent it must fit as a whole: `lat_52.1#lon_-4` passes,
  // `lat_52.#lon_4` does not. The position has no influence on the country in the answer.
  if (position !== undefined && !/^lat_-?\d+(\.\d+)?#lon_-?\d+(\.\d+)?$/.test(position)) {
    throw badRequest('Crv-Gps-Info must read lat_NUMBER#lon_NUMBER');
  }
  return {geo_code: request.run.settings.country};
};

/** Browsers that soon forget what a script has set keep this. */
const renewedDeviceId = (request: OperatorRequest): Record<string, string> => {
  // Just the `device_id=...` pair is cut out of the header and sent back with a new lifetime of
  // 400 days. Without such a cookie the pattern gives null, the fallback leaves `cookie` undefined
  // and no header is set.
  const [cookie] = /\bdevice_id=[\w-]+/.exec(request.header('Cookie') ?? '') ?? [];
  return cookie ? {'Set-Cookie': `${cookie}; Max-Age=34560000; Path=/; SameSite=Lax`} : {};
};

/**
 * `reportRoutes` carries its full `bo/analytics/` address and is not wrapped by `checked`, which
 * is why its handler checks the token itself.
 */
export const createServices = (reset: (run: string) => void): Handler =>
  createRouter({
    ...signOnRoutes,
    ...xmlSignOnRoutes,
    ...signUpPageRoutes,
    ...Object.assign(
      {},
      ...Object.entries(backOffice).map(([service, routes]) =>
        prefixed(`bo/${service}/${tenant}/`, checked(routes)),
      ),
    ),
    ...queryRoutes,
    ...pictureRoutes,
    ...streamRoutes,
    ...bankRoutes,
    ...reportRoutes,
    ...controlRoutes(reset),
    'GET geo': location,
    'GET zvfd-deploy-override.json': request =>
      new Reply(200, deploymentOverride(request.run), renewedDeviceId(request)),
  });
