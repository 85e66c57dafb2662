/*
 * Lays out the offered actions in wrapping rows and keeps them invisible, under a spinner, until
 * their widths are known. The first layout yields the available widths, which lets the actions
 * render; each then reports through its onReady, and its name joins the ready ones. Once nothing
 * is awaited the row fades in and, outside desktop browsers, claims the focus.
 */
import {Fragment, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ActivityIndicator, View, type StyleProp, type ViewStyle} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {useEffectOnceWhen} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {FocusManager, FocusParent, useFocusParent} from '@/foundation/focus';
import {isDesktopBrowser, isSmartTV} from '@/foundation/platform';
import {opacityAnimationDuration} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import type {SectionsHandlers} from '../data/useSectionsHandlers';
import type {ActionConfig} from './actionConfigs';
import {actionsSpacing, getAvailableWidths, minActionWidth} from './actionWidths';
import {actionsMarginTop} from './GenericAction';

/**
 * Actions carry an end margin of actionsSpacing, so the row reaches that much past the menu and
 * the last gap costs no column.
 */
const styles = createStyles({
  menu: {width: '100%', minHeight: actionsMarginTop + minActionWidth},
  row: {flexDirection: 'row', flexWrap: 'wrap', marginEnd: -actionsSpacing},
  spinner: {position: 'absolute', top: dimensions.margins.xxLarge, alignSelf: 'center'},
});

const fadeDuration = (isSmartTV ? 2 : 1) * opacityAnimationDuration;

interface Props {
  actionsConfigs: readonly ActionConfig[];
  handlers: SectionsHandlers;
  isLoading: boolean;
  /** The first action may still be on its way. */
  isPartial?: boolean;
  focusPriority?: number | undefined;
  style?: StyleProp<ViewStyle>;
}

/** The actions in rows; they show once all have found their widths. */
export function ActionsMenu({
  actionsConfigs,
  handlers,
  isLoading,
  isPartial = false,
  focusPriority,
  style,
}: Props) {
  const {t} = useTranslation();
  // Empty until the menu is laid out, and no action renders before that. The updater in onLayout
  // may hand back the same array, and then nothing changes.
  const [availableWidths, setAvailableWidths] = useState<readonly number[]>([]);
  // Names are only added: an action that leaves and comes back counts as ready at once.
  const [readyNames, setReadyNames] = useState<readonly string[]>([]);
  const waiting = actionsConfigs.filter(({name}) => !readyNames.includes(name));
  const [isShown, setShown] = useState(false);
  // One that joins the others later finds its width in sight: they stay, and keep the focus.
  const isSettling = isLoading || waiting.length > (isShown ? Math.max(0, actionsConfigs.length - 1) : 0);
  // Set while rendering, so that React renders again before anything is painted. It ends there:
  // showing raises the tolerance and hiding lowers it to zero, so neither flips back. With three
  // actions in sight, one or two newcomers leave them shown, while three unknown names hide the
  // row.
  if (isShown === isSettling) setShown(!isSettling);

  // "More" is there first, and has the focus only until there is something better.
  const [onRowReady, focusRow] = useFocusParent();
  const claimFocus = () =>
    FocusManager.getInstance().claimFirstFocus(() => focusRow({enterStrategy: 'topLeft'}));
  // In a desktop browser nothing claims the focus here; the first action gets isMain instead.
  const isReady = !isSettling && actionsConfigs.length > 0 && !isDesktopBrowser;
  useEffectOnceWhen(claimFocus, isReady);
  useEffectOnceWhen(claimFocus, isReady && !isPartial);

  return (
    <View
      style={[styles.menu, style]}
      onLayout={({nativeEvent: {layout}}) =>
        setAvailableWidths(known => getAvailableWidths(layout.width, known))
      }
    >
      <FadingView opacity={isSettling ? 0 : 1} duration={fadeDuration}>
        <FocusParent
          holdFocus
          debugName="ActionsMenu"
          enterStrategy="topLeft"
          focusPriority={focusPriority}
          onReady={onRowReady}
          style={styles.row}
          testID="actions_menu"
        >
          {availableWidths.length > 0 &&
            actionsConfigs.map(({name, render}, index) => {
              // Handing back the same array for a known name spares a render when an action
              // reports again.
              const onReady = () => setReadyNames(names => (names.includes(name) ? names : [...names, name]));
              const isMain = isDesktopBrowser && index === 0;
              return (
                <Fragment key={name}>{render({handlers, availableWidths, onReady, isMain}, t)}</Fragment>
              );
            })}
        </FocusParent>
      </FadingView>
      {isSettling && <ActivityIndicator size="large" style={styles.spinner} />}
    </View>
  );
}
