/*
 * Runs the script of getPageSource in a bare context with a fake window and reads the posted
 * messages with readPageMessage, so the writing and the reading side are checked against each
 * other.
 */
import {runInNewContext} from 'node:vm';
import {expect, it} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {getPageSource, readPageMessage} from './externalPage';

function runInPage(script: string) {
  const messages: string[] = [];
  // Holds just what the script touches; the hash starts empty, so a fragment that was set shows
  // up.
  const window = {
    location: {hash: ''},
    ReactNativeWebView: {postMessage: (text: string) => messages.push(text)},
  };
  runInNewContext(script, {window});
  return {hash: window.location.hash, outcomes: messages.map(readPageMessage)};
}

it.each([
  ['finishRegistration("anna")', {type: 'registered', userName: 'anna'}],
  ['finishRegistration()', {type: 'registered', userName: ''}],
  ['cancelRegistration()', {type: 'cancelled'}],
  ['guestMode()', {type: 'guest'}],
])('understands the page calling %s', (call, outcome) => {
  // With false the address is not split, so the script is the API alone and the call can be
  // appended to it.
  const {script} = getPageSource('https://sign-up.example', false);
  expect(runInPage(`${script}window.ostreva.${call}`).outcomes).toEqual([outcome]);
});

it.each(['null', 'no JSON'])('refuses the message %s', message =>
  expect(readPageMessage(message)).toMatchObject({error: {type: ErrorType.ParsingError}}),
);

it('hands the fragment over as a text, whatever it holds', () => {
  // Has both kinds of quotes, a call, a backslash and a second #. If the text broke out of its
  // literal, the call would run and leave a guest outcome.
  const fragment = String.raw`/a'";window.ostreva.guestMode();\#b`;
  const {url, script} = getPageSource(`https://sign-up.example/#${fragment}`, true);
  expect(url).toBe('https://sign-up.example/');
  expect(runInPage(script)).toEqual({hash: fragment, outcomes: []});
});
