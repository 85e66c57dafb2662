import type {ReactElement} from 'react';

export interface WebViewProps {
  url: string;
  /** Runs in the page once it has loaded. */
  script: string;
  renderLoading: () => ReactElement;
  onMessage: (message: string) => void;
  onLoadError: (code: number, description: string) => void;
  onHttpError: (status: number, description: string) => void;
}
