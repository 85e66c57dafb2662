/*
 * Puts the search results inside the native search view of Apple TV and passes the focus between
 * the two. Typed text goes from the view to useSearch, whose history and results come back as
 * suggestions and as the list. Back on the results returns to the keyboard, while Back on the view
 * itself goes to the menu.
 */
import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {useSTBMenu} from '@/components/kit/contexts';
import {useForceFocus, useIsStackFocused} from '@/components/kit/focus';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useFunction, useIsScreenFocused} from '@/foundation/hooks';
import {focusSearchKeyboard, SearchView} from '@/platform/searchView';
import {SearchResults} from './results/SearchResults';
import {useSearch} from './useSearch';

const TAG = 'AppleTVSearch';
const styles = createStyles({results: {position: 'absolute', left: 0, right: 0}});

/** Back from a screen on top the results have the focus, back from the menu the keyboard. */
function useAppleTVSearchFocus() {
  const {isScreenFocused} = useIsScreenFocused();
  const isStackFocused = useIsStackFocused({debugName: TAG});
  const [isKeyboardFirst, setKeyboardFirst] = useState(true);
  useChangeEffect(() => {
    // Decided while the screen is away, so the answer is ready on return. An unfocused screen in a
    // stack that still has the focus gives false, and the results take the focus; if the stack has
    // lost it too, the keyboard does.
    if (!isScreenFocused) setKeyboardFirst(!isStackFocused);
  }, [isScreenFocused, isStackFocused]);
  return {shouldFocusKeyboard: isScreenFocused && isKeyboardFirst, shouldFocusResults: !isKeyboardFirst};
}

/** The results inside the system's own search keyboard. */
export function AppleTVSearch() {
  const {t} = useTranslation();
  const {results, history, onTextChange, remember} = useSearch();
  const {shouldFocusKeyboard, shouldFocusResults} = useAppleTVSearchFocus();
  const {canForceFocus} = useForceFocus();
  const menu = useSTBMenu();
  const view = useRef<View>(null);
  // The native view reports the room for the results; until then their container is 0 high.
  const [height, setHeight] = useState(0);
  const focusKeyboard = useFunction(() => {
    // The keyboard is only asked when forcing the focus is allowed; a refusal from either call
    // ends in the warning.
    if (!canForceFocus() || !focusSearchKeyboard(view.current))
      Log.warn(TAG, 'Failed to focus native keyboard - unable to find node handle');
  });

  return (
    <SearchView
      ref={view}
      style={defaultStyles.flex1}
      suggestions={history}
      placeholder={t('search.searchPrompt')}
      shouldFocusKeyboard={shouldFocusKeyboard}
      onTextChange={({nativeEvent}) => onTextChange(nativeEvent.text)}
      onHeightChange={({nativeEvent}) => setHeight(nativeEvent.height)}
      onFocusEscapeKeyboard={() => remember(results.searchPhrase)}
      onBack={() => menu?.focusMenu()}
    >
      <View style={[styles.results, {height}]}>
        <SearchResults {...results} focusOnAppear={shouldFocusResults} onBack={focusKeyboard} />
      </View>
    </SearchView>
  );
}
