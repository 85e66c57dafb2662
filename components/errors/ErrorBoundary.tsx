/*
 * Catches errors that its children throw while rendering and shows a fallback in their place.
 * React first derives the failed state, which switches render to the fallback, and then calls
 * componentDidCatch, which logs and tells the owner. Errors in event handlers or asynchronous code
 * do not come here.
 */
import {Component, type ErrorInfo, type ReactNode} from 'react';
import {ZelvoText} from '@/components/kit/text';
import {Log} from '@/foundation/core/log';

const errorMessage = 'Unknown error';

type Props = {
  onError?: (() => void) | undefined;
  renderErrorFallback?: ((error: unknown) => ReactNode) | undefined;
  children?: ReactNode;
};
/**
 * The flag is kept apart from the error because undefined or null can be thrown as well.
 */
type State = {hasError: boolean; error?: unknown};

/** Shows a fallback, for good, in place of content that failed to draw. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = {hasError: false};

  static getDerivedStateFromError(error: unknown): State {
    return {hasError: true, error};
  }

  override componentDidCatch(error: unknown, {componentStack}: ErrorInfo): void {
    // ChunkLoadError is the name webpack gives to a failed load of split code; the log marks it,
    // as the cause is then loading rather than drawing.
    const isChunk = error instanceof Error && error.name === 'ChunkLoadError';
    Log.error('ErrorBoundary', errorMessage, error, componentStack, isChunk ? 'Chunk load error' : '');
    this.props.onError?.();
  }

  override render(): ReactNode {
    const {children, renderErrorFallback} = this.props;
    // Nothing sets the flag back, so new children do not bring the content back; that takes a
    // newly mounted boundary.
    if (!this.state.hasError) return children;
    return renderErrorFallback ? (
      renderErrorFallback(this.state.error)
    ) : (
      <ZelvoText>{errorMessage}</ZelvoText>
    );
  }
}
