/*
 * Draws real components in a browser page and checks that a switch of language reaches the drawn
 * texts, the direction of the page and the case functions. Both tests share one root and the
 * language of the engine, so the second begins in the Greek that the first one left. Texts are
 * polled with `waitFor`, since React may draw later than the awaited switch ends.
 */
import {createRoot} from 'react-dom/client';
import {Text, View} from 'react-native';
import {useTranslation} from 'react-i18next';
import {afterAll, expect, it, vi} from 'vitest';
import {PostProcessors, useLocalized, withLocalized, type Localized} from '@/i18n';
import {installMw} from '@/testing/installMw';
import {changeLanguage} from './language';

/**
 * A set holds objects by identity, so its size tells how many different records the hook has
 * handed out over all draws.
 */
const records = new Set<Localized>();

function Screen() {
  const {t} = useTranslation();
  const localized = useLocalized();
  records.add(localized);
  return (
    <View style={{flexDirection: 'row'}}>
      <Text testID="now">{t('common.now', {postProcess: PostProcessors.ToUpperCase})}</Text>
      <Text testID="season">{t('vod.seasonNumberFull', {seasonNumber: 3})}</Text>
      <Text testID="greek">{localized.toUpperCase('Ήχος')}</Text>
    </View>
  );
}

const host = document.body.appendChild(document.createElement('div'));
const root = createRoot(host);
afterAll(() => root.unmount());

const element = (id: string) => host.querySelector(`[data-testid=${id}]`);
const texts = () => ['now', 'season', 'greek'].map(id => element(id)?.textContent);
/**
 * In a row the first child stands on the left, so "now" lies further right than "season" only when
 * the page is mirrored. A missing element counts as 0.
 */
const isMirrored = () =>
  (element('now')?.getBoundingClientRect().left ?? 0) >
  (element('season')?.getBoundingClientRect().left ?? 0);

it('redraws a screen in the language chosen, with the texts of the operator, and mirrors the page for Hebrew', async () => {
  installMw({
    cms: {getTranslations: async () => ({de: {common: {now: 'Gleich'}}})},
    customer: {isProfileSelected: () => false},
    configuration: {uiLanguage: 'en'},
  });
  root.render(<Screen />);
  await vi.waitFor(() => expect(texts()).toEqual(['NOW', 'Season 3', 'ΉΧΟΣ']));
  // A second draw in the same language: a hook that built a new record on every draw would push
  // the final count above 4, one each for en, de, he and el.
  root.render(<Screen />);

  await changeLanguage({to: 'de'});
  // "Gleich" comes from the operator. The Greek word keeps its accent here, as German case rules
  // apply to it.
  await vi.waitFor(() => expect(texts()).toEqual(['GLEICH', 'Jahreszeit 3', 'ΉΧΟΣ']));
  expect(isMirrored()).toBe(false);

  await changeLanguage({to: 'he'});
  await vi.waitFor(() => expect(texts()[1]).toBe('עונה 3'));
  expect(isMirrored()).toBe(true);

  await changeLanguage({to: 'el'});
  await vi.waitFor(() => expect(texts()[2]).toBe('ΗΧΟΣ'));
  expect(isMirrored()).toBe(false);
  // One record for each language, however often the screen was drawn.
  expect(records.size).toBe(4);
});

it('hands the case functions to a component', async () => {
  const Label = ({toUpperCase, text}: Localized & {text: string}) => (
    <Text testID="label">{toUpperCase(text)}</Text>
  );
  const LocalizedLabel = withLocalized(Label);
  expect(LocalizedLabel.displayName).toBe('localizedTextTransform(Label)');
  // The language is still Greek, whose capitals lose the accent.
  root.render(<LocalizedLabel text="Ήχος" />);
  await vi.waitFor(() => expect(element('label')?.textContent).toBe('ΗΧΟΣ'));
});
