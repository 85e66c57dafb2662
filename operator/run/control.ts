/*
 * Lets a test steer and inspect its own run over HTTP. Handlers read or replace the fields of the
 * run that comes with the request, so a change shows in whatever reads that run next. Planned
 * answers are queued here and taken from the same list, one use at a time, by takePlannedAnswer.
 * Reset is left to the function passed in, which gets the run's name.
 */
import {badRequest} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {flag, isRecord, number, oneOf, optional, read, record, text} from '../http/shape.ts';
import {defaultSettings, type Settings} from './TestRun.ts';

/**
 * Each entry is compared in kind with the default of the same name. An unknown name yields
 * undefined, which no JSON value matches, and null fails too, since no default is null. Arrays are
 * told apart from other objects because typeof calls both "object".
 */
const isSettings = (value: Record<string, unknown>): value is Partial<Settings> =>
  Object.entries(value).every(([name, entry]) => {
    const example: unknown = Reflect.get(defaultSettings, name);
    return typeof example === typeof entry && Array.isArray(example) === Array.isArray(entry);
  });

const changeSettings = ({run}: OperatorRequest, changes: unknown) => {
  if (!isRecord(changes) || !isSettings(changes)) {
    throw badRequest(`Settings are ${Object.keys(defaultSettings).join(', ')}`);
  }
  if (changes.stations !== undefined && !(changes.stations >= 1 && changes.stations <= 1000)) {
    throw badRequest('There are 1 to 1000 stations');
  }
  // Called for its check alone, and before the assignment, so that a refused value leaves the
  // settings as they were.
  optional(oneOf('rest', 'query'))(changes.backOffice, 'backOffice');
  // The merge makes a new object: settings not named keep their values, and code still holding the
  // former object does not see the change.
  run.settings = {...run.settings, ...changes};
  return run.settings;
};

/** Switches and logs for tests, each for the run under whose address they are asked. */
export const controlRoutes = (reset: (run: string) => void): Routes => ({
  'GET control/settings': ({run}) => run.settings,
  'PATCH control/settings': request => changeSettings(request, request.json()),
  'GET control/configuration': ({run}) => run.configuration,
  'PUT control/configuration': request => {
    const sections = record(request.json(), 'body');
    // The new configuration replaces the old one whole, sections not sent included. It is built
    // before it is assigned, so a section that fails the check leaves the old one in place.
    request.run.configuration = Object.fromEntries(
      Object.entries(sections).map(([name, section]) => [name, record(section, name)]),
    );
    return request.run.configuration;
  },
  'GET control/answers': ({run}) => run.planned,
  'POST control/answers': request => {
    const source = request.json();
    const {times, method, delay, status, headers, broken, path, contains} = read(source, {
      path: text,
      method: optional(text),
      contains: optional(text),
      times: optional(number),
      delay: optional(number),
      status: optional(number),
      headers: optional(record),
      broken: optional(flag),
    });
    // Options not given are left out of the plan. The body is taken by its presence in the source,
    // so an explicit null is still a planned body, and header values become text, 5 turning into
    // "5".
    const plan = {
      path,
      times: times ?? 1,
      ...(method === undefined ? {} : {method}),
      ...(contains === undefined ? {} : {contains}),
      ...(delay === undefined ? {} : {delay}),
      ...(status === undefined ? {} : {status}),
      ...(broken === undefined ? {} : {broken}),
      ...(isRecord(source) && 'body' in source ? {body: source.body} : {}),
      ...(headers === undefined
        ? {}
        : {
            headers: Object.fromEntries(
              Object.entries(headers).map(([name, value]) => [name, String(value)]),
            ),
          }),
    };
    request.run.planned.push(plan);
    return plan;
  },
  'DELETE control/answers': ({run}) => {
    run.planned = [];
    return undefined;
  },
  'GET control/requests': ({run, query}) => {
    // Without a path the empty text is contained in every address, so the whole log is returned.
    const part = query.get('path') ?? '';
    return run.requests.filter(({address}) => address.includes(part));
  },
  'DELETE control/requests': ({run}) => {
    run.requests = [];
    return undefined;
  },
  'GET control/charges': ({run}) => run.charges,
  'GET control/messages': ({run}) => run.messages,
  'GET control/beacons': ({run}) => run.beacons,
  'GET control/analytics': ({run}) => run.analytics,
  'GET control/partner-events': ({run}) => run.partnerEvents,
  'POST control/reset': ({run}) => {
    reset(run.name);
    return undefined;
  },
});
