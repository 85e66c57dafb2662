import type {ComponentType} from 'react';
import type {WebViewProps} from './WebViewProps';

/** A browser may not put a script into a page of another origin. */
export const WebView: ComponentType<WebViewProps> | undefined = undefined;
