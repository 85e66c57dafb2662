/*
 * Adapts the web view library to WebViewProps by unpacking its native events, so callers receive
 * plain text, codes and descriptions instead of event objects.
 */
import {WebView as HostWebView} from 'react-native-webview';
import type {WebViewProps} from './WebViewProps';

export const WebView = ({url, script, renderLoading, onMessage, onLoadError, onHttpError}: WebViewProps) => (
  <HostWebView
    source={{uri: url}}
    injectedJavaScript={script}
    startInLoadingState
    renderLoading={renderLoading}
    onMessage={({nativeEvent}) => onMessage(nativeEvent.data)}
    onError={({nativeEvent}) => onLoadError(nativeEvent.code, nativeEvent.description)}
    onHttpError={({nativeEvent}) => onHttpError(nativeEvent.statusCode, nativeEvent.description)}
  />
);
