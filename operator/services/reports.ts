/*
 * Takes in usage reports and appends them to lists on the current run, `analytics` or
 * `partnerEvents`. Who is asking gets checked before the body is read. The shape checks merely
 * decide on refusal: what is stored is the parsed body itself, not the fields picked from it.
 */
import {partnerToken} from '../accounts/tokens.ts';
import {badRequest, Refusal} from '../http/answers.ts';
import type {Routes} from '../http/routes.ts';
import {listOf, number, oneOf, optional, read, record, text} from '../http/shape.ts';
import {accountOrGuest, tenant} from './session.ts';

/** Viewing and application reports are kept for tests and for the curious. */
export const reportRoutes: Routes = {
  [`POST bo/analytics/${tenant}`]: request => {
    // Called for its refusal: a request without a token passes, a stale token throws.
    accountOrGuest(request);
    const body = request.json();
    const {packageHeader, viewershipEvent, appEvents, feedback} = read(body, {
      packageHeader: record,
      viewershipEvent: optional(listOf(record)),
      appEvents: optional(listOf(record)),
      feedback: optional(listOf(record)),
    });
    read(packageHeader, {packageId: text, packageTimestamp: number, protocolVersion: oneOf('3.3.0')});
    // An empty list is truthy, so `appEvents: []` alone still counts as content.
    if (!viewershipEvent && !appEvents && !feedback) {
      throw badRequest('The package is empty');
    }
    request.run.analytics.push(body);
    return undefined;
  },
  'POST partner/v0/tracking/events': request => {
    const {run} = request;
    if (!run.accounts.some(({id}) => request.header('Authorization') === `JWT ${partnerToken(id)}`)) {
      throw new Refusal(401, 'Not authorised');
    }
    const body = request.json();
    const {events, version} = read(body, {events: listOf(record), playerID: text, version: number});
    if (version !== 2 || events.length === 0) {
      throw badRequest('Events come in version 2, and at least one');
    }
    run.partnerEvents.push(body);
    return undefined;
  },
};
