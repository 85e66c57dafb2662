/*
 * Renders the texts of a five-language alert, with operator texts for Italian only, and checks the
 * announcements and composed messages once the tables have loaded.
 */
import {expect, it, vi} from 'vitest';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import type {EASInfo} from '@/mw/eas/EASAlert';
import {installMw} from '@/testing/installMw';
import {useAlertTexts} from './useAlertTexts';

const facts = {senderName: 'Weather service', event: 'Flood', areasDescriptions: ['Riverside', 'Harbour']};
/**
 * The empty message forces `getMessage` to compose one from the facts.
 */
const infos = ['en', 'de', 'he', 'it', 'pl'].map((uiLanguage): EASInfo => ({
  ...facts,
  uiLanguage,
  language: uiLanguage,
  instruction: 'Go uphill',
  description: '',
  message: '',
  resources: [],
  params: new Map(),
  broadcastAudio: [],
}));

it('announces each page in its own language or not at all, and never loses what has happened', async () => {
  // This message contains none of the facts, so the Italian page must fall back to the English
  // message while keeping its own announcement.
  const operatorTexts = {it: {eas: {message: 'Attenzione', delimiter: 'Segue un avviso'}}};
  installMw({cms: {getTranslations: async () => operatorTexts}});
  const hook = renderHook(useAlertTexts, infos);
  await vi.waitFor(() =>
    expect(hook.current.map(({announcement}) => announcement)).toEqual([
      'An English message follows',
      'Es folgt eine Meldung auf Deutsch',
      'להלן הודעה בעברית',
      'Segue un avviso',
      '',
    ]),
  );
  // Polish has no announcement, as that lookup allows no fallback, yet its message still reads in
  // English.
  const messages = infos.map((info, page) => hook.current[page]?.getMessage(info));
  expect(messages.map(message => message?.split(' - ')[0])).toEqual([
    'Alert',
    'Warnung',
    'התרעה',
    'Alert',
    'Alert',
  ]);
  for (const fact of ['Weather service', 'Flood', 'Riverside, Harbour', 'Go uphill'])
    expect(messages.filter(message => !message?.includes(fact))).toEqual([]);
});
