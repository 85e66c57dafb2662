/*
 * An error boundary whose fallback offers to load the application again. That fallback is set
 * after the spread props, so they cannot replace it.
 */
import type {ReactNode} from 'react';
import {ErrorBoundary} from './ErrorBoundary';
import {UnrecoverableErrorFallback} from './UnrecoverableErrorFallback';

const renderFallback = () => <UnrecoverableErrorFallback />;

export const AppReloadErrorBoundary = (props: {onError?: (() => void) | undefined; children?: ReactNode}) => (
  <ErrorBoundary {...props} renderErrorFallback={renderFallback} />
);
