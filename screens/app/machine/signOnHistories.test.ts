import type {Script} from 'node:vm';
import {beforeAll, expect, it} from 'vitest';
import {buildTabScript} from '@/testing/tabs/buildTabScript';
import {History, inventHistory} from '@/testing/tabs/History';

// HISTORIES says how many are played, SEED which ones.
const {SEED = 'a', HISTORIES = '200'} = process.env;

let script: Script;
beforeAll(async () => {
  script = await buildTabScript();
});

/** Nothing where all is well; else what was wrong, and how it came to it. */
const play = async (lines: string[], seed: string): Promise<string[]> => {
  const history = new History(script, seed);
  const complaints = await history.play(lines);
  return complaints.length ? [...complaints, seed, ...history.log] : [];
};

const signedIn = 'A opens; two seconds pass; A signs in as Anna; two seconds pass';

/** Each has cost somebody the login, kept one that was given up, or led to where nothing moved any more. */
it.each([
  `${signedIn}; the sign-on answers 403; B opens; two seconds pass; B presses the button; two seconds pass`,
  `${signedIn}; the token endpoint answers with a page; A closes; A opens; two seconds pass`,
  `${signedIn}; the token endpoint answers 401 with a page; B opens; two seconds pass`,
  `${signedIn}; the store fails once; B opens; two seconds pass`,
  `${signedIn}; the user info answers 401; B opens; two seconds pass`,
  `${signedIn}; A watches a film; an hour passes; the sign-on answers late; A signs out; a moment passes; A closes; B opens`,
  `the operator wants to hear of sign-outs; ${signedIn}; B opens; two seconds pass; the sign-on answers late; A signs out; two seconds pass; A closes`,
  `${signedIn}; B opens; two seconds pass; B watches a film; B falls asleep; an hour passes; A signs out; two seconds pass; A signs in as Anna; two seconds pass; B wakes; two seconds pass`,
  `${signedIn}; B opens; two seconds pass; B watches a film; all sleep for a month; C opens; two seconds pass; C signs in as Anna; two seconds pass`,
  `${signedIn}; B opens; two seconds pass; all sign out`,
  `the operator wants to hear of sign-outs; B opens; ${signedIn}`,
  `the operator takes each refresh token once; ${signedIn}; B opens; C opens; two seconds pass; an hour passes; all renew`,
  `the operator takes queries; ${signedIn}; twenty minutes pass; A praises; a minute passes`,
  `${signedIn}; the back office answers 401; all renew; a minute passes`,
  `${signedIn}; the sign-on no longer knows its own client; an hour passes; A renews; two seconds pass`,
  'A opens; B opens; two seconds pass; A signs in as Ivo; two seconds pass; B signs in as Anna; two seconds pass; B signs out',
  `the browser keeps nothing; ${signedIn}; A watches a film; an hour passes; A renews`,
  `${signedIn}; the store cannot be opened once; B opens`,
  `the operator takes each refresh token once; ${signedIn}; B opens; an hour passes; A renews; A falls asleep; B renews; a minute passes`,
  `${signedIn}; the web server answers 403; B opens; a minute passes`,
])('%s', async history => {
  expect(await play(history.split('; '), 'known')).toEqual([]);
});

it('a renewal that ends in the very moment of the sign-out brings nobody back', async () => {
  const story = `the operator lets sign out quietly; ${signedIn}; the sign-on answers well; a moment passes; B opens; a moment passes; C opens; an hour passes; B renews; all sign out; C becomes a guest`;
  // The seed makes it that moment.
  expect(await play(story.split('; '), 'h2-16')).toEqual([]);
});

it('who has signed in stays signed in, and who has signed out is out, whatever happens', async () => {
  const broken: string[][] = [];
  for (let number = 0; number < Number(HISTORIES); number++) {
    const seed = `${SEED}${number}`;
    const complaints = await play(inventHistory(seed), seed);
    if (complaints.length) broken.push(complaints);
  }
  expect(broken).toEqual([]);
}, 10_000_000);
