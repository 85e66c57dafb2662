/*
 * Picks the planned answer, if any, that replaces or alters the real one for a request.
 */
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {TestRun} from './TestRun.ts';

const matches = (pattern: string, path: string) => {
  const parts = pattern.split('*').map(part => part.replace(/[.+?^${}()|[\]\\]/g, '\\$&'));
  return new RegExp(`^${parts.join('.*')}$`).test(path);
};

/** The first planned answer for this request, used up by one. */
export const takePlannedAnswer = (run: TestRun, {method, path, body}: OperatorRequest) => {
  const found = run.planned.find(
    plan =>
      (plan.method === undefined || plan.method === method) &&
      matches(plan.path, path) &&
      body.includes(plan.contains ?? ''),
  );
  // With times at 2, the first request leaves 1 and the second reaches 0, which drops the plan.
  if (found && --found.times <= 0) {
    run.planned = run.planned.filter(plan => plan !== found);
  }
  return found;
};
