/*
 * Holds both ends of the talk with the registration page: a script that gives the page functions
 * to call, and a reader that turns the JSON they post into one outcome. The script and the reader
 * share the field names userName and guestMode, so a change to one needs the same change in the
 * other.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {isJsonObject} from '@/foundation/utils/json';

/** The object through which the operator's registration page reports its outcome. */
export const webViewApiJavaScript = `
window.ostreva = {
  finishRegistration: function (userName) {
    window.ReactNativeWebView.postMessage(JSON.stringify({userName: userName || ''}));
  },
  cancelRegistration: function () {
    window.ReactNativeWebView.postMessage('{}');
  },
  guestMode: function () {
    window.ReactNativeWebView.postMessage(JSON.stringify({guestMode: true}));
  }
};
`;

/** Apple's web view loses the fragment of an address, so there the script sets it. */
export function getPageSource(address: string, losesFragment: boolean): {url: string; script: string} {
  // Only the first # divides: page#a#b gives the url page and, joined again, the fragment a#b.
  const [url = '', ...rest] = losesFragment ? address.split('#') : [address];
  const fragment = rest.join('#');
  // JSON.stringify writes the fragment as a string literal, so a quote inside can't end it.
  // Without a fragment nothing is appended.
  return {
    url,
    script: webViewApiJavaScript + (fragment && `window.location.hash = ${JSON.stringify(fragment)};`),
  };
}

type PageOutcome =
  | {type: 'registered'; userName: string}
  | {type: 'guest'}
  | {type: 'cancelled'}
  | {type: 'error'; error: Error};

export function readPageMessage(message: string): PageOutcome {
  try {
    const data: unknown = JSON.parse(message);
    // This is valid JSON, so the parser lets it through; throwing sends it the same way as text
    // that can't be parsed.
    if (data === null) throw new TypeError('The message is null');
    const {userName, guestMode} = isJsonObject(data) ? data : {userName: undefined, guestMode: undefined};
    // An empty name still counts as registered, since finishRegistration() posts one. Only a
    // missing or null name goes on to the line that tells guest from cancelled, where {} means
    // cancelled.
    if (userName != null)
      return {
        type: 'registered',
        userName: typeof userName === 'string' ? userName : JSON.stringify(userName),
      };
    return {type: guestMode ? 'guest' : 'cancelled'};
  } catch (failure) {
    const error = new Error(
      ErrorType.ParsingError,
      `Error parsing web view message data: ${String(failure)}`,
    );
    return {type: 'error', error};
  }
}
