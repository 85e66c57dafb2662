/*
 * Lays out the search input with its filter button and history above the results, and moves the
 * focus between them. Text, history and results come from useSearch; the emitter goes the other
 * way and changes the text in the input from outside. A phrase enters the history when it is
 * submitted or when the input loses the focus, so the handlers here take care when they blur the
 * input. Back leads from the results to the input, and from there to the menu.
 */
import {useRef} from 'react';
import {useTranslation} from 'react-i18next';
import {Keyboard, StyleSheet, View} from 'react-native';
import {useSTBMenu} from '@/components/kit/contexts';
import {FocusParent, useFocusParent} from '@/components/kit/focus';
import {BackFocusParent} from '@/components/kit/focus/BackFocusParent';
import {ChangeTextEvents, FocusableTextInput, type FocusableTextInputHandle} from '@/components/kit/inputs';
import type {ChangeTextEventEmitter} from '@/components/kit/inputs/ChangeTextEvents';
import {createStyles} from '@/components/kit/styling';
import {PageSpinner} from '@/components/pages/PageSpinner';
import {EventEmitter} from '@/foundation/events';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import {isBigScreen, isMobile, isTizen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {SearchHistory} from './history/SearchHistory';
import {SearchResults} from './results/SearchResults';
import {SearchFilterButton} from './SearchFilterButton';
import {useSearch} from './useSearch';
import {useSearchArrival} from './useSearchArrival';

const {margins, screen} = dimensions;
const maxPhraseLength = 50;

const styles = createStyles({
  content: {flex: 1, alignSelf: 'stretch'},
  form: {
    gap: isBigScreen ? margins.medium : margins.xsmall,
    paddingHorizontal: screen.container.paddingHorizontal,
    paddingTop: isBigScreen ? margins.xxxLarge : margins.small,
    paddingBottom: margins.small,
    // The results stay where they are when the first phrase enters the history.
    ...(isBigScreen && {width: 1200, height: 220, alignSelf: 'center'}),
  },
  inputRow: {flexDirection: 'row', alignItems: 'center', gap: margins.small},
  input: {flex: 1},
  spinner: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
});

/** The input with its history, over the results. */
export function SearchForm() {
  const {t} = useTranslation();
  const {results, history, start, onTextChange, remember, clearHistory, setSearchFilter} = useSearch();
  // The spinner covers the page only while a search runs and the map has no lists. The first kind
  // to answer with results removes it, even if others are still awaited.
  const {searchPhrase, searchFilter, searching, searchResultMap} = results;
  const input = useRef<FocusableTextInputHandle>(null);
  // One emitter for the life of the form, so the input keeps listening to the object that is
  // notified here.
  const emitter = useLazyValue<ChangeTextEventEmitter>(() => new EventEmitter());
  const [onContentReady, focusContent] = useFocusParent();
  const menu = useSTBMenu(() => focusContent());

  // Does nothing while the input is not mounted.
  const focusInput = useFunction(() => void input.current?.forceFocus());
  const clearAll = useFunction(() => {
    focusInput();
    // Starting with an empty phrase resets the search, while the event empties the visible text;
    // each covers only its own part.
    start('');
    emitter.notify(ChangeTextEvents.Clear);
  });
  const {onInputLayout} = useSearchArrival({input, focusContent, focusInput, clearAll});

  const searchAgain = (phrase: string) => {
    // The blur also puts the phrase typed so far into the history, before the pressed one replaces
    // it.
    input.current?.inputRef?.blur();
    // The results of this phrase are already there or on their way, so pressing it again only ends
    // the editing.
    if (phrase === searchPhrase) return;
    emitter.notify(ChangeTextEvents.Change, phrase);
    start(phrase);
  };
  // The end of the editing changes the history, which would move what is pressed from under the pointer.
  const endEditingAfterPress = {
    onMouseDown: (event: {preventDefault: () => void}) => {
      // A browser moves the focus on mouse down, which would blur the input in the middle of the
      // press. Preventing this puts the blur off until mouse up; without a focused input the press
      // keeps its default.
      if (input.current?.inputRef?.isFocused()) event.preventDefault();
    },
    onMouseUp: () => input.current?.inputRef?.blur(),
  };
  const leaveForMenu = () => {
    // On Tizen the menu is left alone while the system still reports a focused input. The result
    // is true in either case.
    if (!isTizen || !mw.system.isInputFocused()) menu?.focusMenu();
    return true;
  };

  return (
    <FocusParent
      holdFocus
      rememberLastFocused
      debugName="SearchScreen"
      enterStrategy="byPriority"
      onReady={onContentReady}
      style={styles.content}
    >
      <BackFocusParent debugName="SearchForm" focusPriority={1} onBack={leaveForMenu} style={styles.form}>
        <FocusParent enterStrategy="topLeft" style={styles.inputRow} testID="search_input_container">
          <View style={styles.input} onLayout={onInputLayout}>
            <FocusableTextInput
              clearIcon
              searchIcon
              displayMobileBackButton
              ref={input}
              type="search"
              testID="input_search"
              placeholder={t('search.searchPrompt')}
              maxLength={maxPhraseLength}
              textAlign={isBigScreen ? 'center' : undefined}
              changeTextEventEmitter={emitter}
              clearIconAction={clearAll}
              onChangeText={onTextChange}
              onSubmitEditing={remember}
              onBlur={() => {
                // Takes the phrase of the current search and not the raw text of the input.
                remember(searchPhrase);
                if (isMobile) Keyboard.dismiss();
              }}
            />
          </View>
          {searchFilter && mw.configuration.areSearchFiltersEnabled && (
            <SearchFilterButton value={searchFilter} onChange={setSearchFilter} />
          )}
        </FocusParent>
        <View {...endEditingAfterPress}>
          <SearchHistory
            searchPhrases={history}
            onSearchPhrasePress={searchAgain}
            onClearPress={() => {
              // An empty history renders nothing, so the pressed button disappears with it. On big
              // screens the focus needs a new place, and the input takes it.
              clearHistory();
              if (isBigScreen) focusInput();
            }}
          />
        </View>
      </BackFocusParent>
      <View {...endEditingAfterPress} style={styles.content}>
        <SearchResults {...results} onBack={focusInput} />
      </View>
      {searching && !searchResultMap?.size && (
        <View style={styles.spinner}>
          <PageSpinner />
        </View>
      )}
    </FocusParent>
  );
}
