import type {RefObject} from 'react';
import {Log} from '@/foundation/core/log';
import {debugFeatures, testAutomationFeatures} from '@/foundation/environment';
import {isWeb} from '@/foundation/platform';

declare global {
  /** In test mode, the test id of what the viewer sees focused. */
  // oxlint-disable-next-line no-var
  var focusedTestID: string | undefined;
}

const isEnabled = isWeb && testAutomationFeatures.enableFocusReporter;

const report = (view: unknown): void => {
  if (!(view instanceof Element)) return;
  globalThis.focusedTestID = view.closest('[data-testid]')?.getAttribute('data-testid') ?? undefined;
  if (debugFeatures.taFocusReporter) Log.debug('TAFocusReporter', globalThis.focusedTestID);
};

type Reportable = {nativeElement?: unknown};

const toView = (target: unknown): unknown =>
  typeof target === 'object' && target !== null && 'nativeElement' in target
    ? (target as Reportable).nativeElement
    : target;

/** Tells test automation where the focus is, also where a row moves its own focus inside one element. */
export const TAFocusReporter = {
  register: (): void => {
    if (isEnabled) document.addEventListener('focusin', ({target}) => report(target));
  },
  reportFocusByRef: (reference: RefObject<unknown>): void => {
    if (isEnabled) report(toView(reference.current));
  },
};
