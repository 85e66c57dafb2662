/*
 * Turns actions into buttons, draws them in a row and runs their handlers. Each description has an
 * id, which serves as the React key, as the key of the focus handles and as the memory of what the
 * viewer used last. A press stores that id, and a later render compares it with the buttons then
 * present to decide whether the first one may claim the focus. A parent can also move the focus
 * itself, through the imperative handle.
 */
import {memo, useImperativeHandle, useState, type Ref} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView, View, type StyleProp, type ViewStyle} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import type {InteractiveHandle} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {Log} from '@/foundation/core/log';
import {FocusParent} from '@/foundation/focus';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import {isBigScreen, isMobile, isPhone, isTablet, isTVOS} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {mw} from '@/mw/mw';
import {CustomActionKeys, isCustomAction, type MediaAction} from '../actions/Action';
import {withoutRepeats} from '../loading/loaders';
import {mediaDetailHorizontalMargin} from '../mediaDetailMargins';
import {describeButton, type ButtonDescription, type ButtonHandlers} from './describeButton';
import {MediaDetailsActionButton} from './MediaDetailsActionButton';
import {MediaDetailsCountdownButton} from './MediaDetailsCountdownButton';

const TAG = 'MediaDetailButtons';
const {margins, signUpButton} = dimensions;
/**
 * Marks that the focus has left the row. It shares a state with the button ids, so no button may
 * use it as its id.
 */
const elsewhere = 'elsewhere';

/**
 * On a phone the row has no direction of its own and so stacks the buttons, at 90% of the width;
 * elsewhere they stand side by side.
 */
const stylesUpdater = new StylesUpdater(({mediaDetailsScreen: {buttonsRow}, popup}) =>
  createStyles({
    label: {color: popup.text, marginStart: mediaDetailHorizontalMargin, marginBottom: margins.small},
    row: {
      backgroundColor: buttonsRow.background,
      ...(isPhone
        ? {width: '90%', alignSelf: 'center'}
        : {flexDirection: 'row', paddingHorizontal: mediaDetailHorizontalMargin}),
    },
    signUpPlace: {marginTop: margins.small, marginHorizontal: mediaDetailHorizontalMargin},
    signUp: {width: '100%', maxWidth: signUpButton.width, alignSelf: isPhone ? 'center' : 'flex-start'},
    separator: {height: 1, marginTop: margins.xLarge, backgroundColor: buttonsRow.separator},
  }),
);

export interface MediaDetailButtonsHandle {
  /** To the first button. */
  resetFocus: () => void;
  /**
   * Does nothing while there is no season button.
   */
  focusSeasonButton: () => void;
}

interface Props extends ButtonHandlers {
  ref?: Ref<MediaDetailButtonsHandle> | undefined;
  media: MediaObject;
  actions: readonly MediaAction[];
  selectedSeason?: SeriesObject | undefined;
  isSelectSeasonButtonLoading?: boolean | undefined;
  /**
   * A wish that only the first button can fulfil, and only until the viewer has made a choice.
   */
  hasTVPreferredFocus?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
}

function DescribedButton({
  id,
  media,
  onUse,
  onPress,
  waits,
  loading,
  ...button
}: ButtonDescription & {media: MediaObject; onUse: (id: string) => void}) {
  // Kept per button, so a slow action shows as loading on its own button and not on its
  // neighbours.
  const [isWaiting, setWaiting] = useState(false);
  const press = useFunction(async () => {
    // Reported before the handler runs: the handler may change the actions, and the redrawn row
    // must already know what was pressed.
    onUse(id);
    if (waits) setWaiting(true);
    try {
      // Awaited inside the `try`, so that a rejected promise is caught like a thrown error. A
      // failure ends in the log and does not reach the button.
      await onPress?.(media);
    } catch (error) {
      Log.error(TAG, `The action ${id} failed`, error);
    }
    // Reached after success and after failure, since the `catch` does not rethrow. Without it a
    // button that waits would go on loading.
    setWaiting(false);
  });
  // The countdown button gets the item but no loading flag, so waiting does not show on it.
  return id === 'countdown' ? (
    <MediaDetailsCountdownButton {...button} media={media} onPress={press} />
  ) : (
    <MediaDetailsActionButton {...button} loading={loading || isWaiting} onPress={press} />
  );
}

/** The actions of an item as a row of buttons. */
export const MediaDetailButtons = memo(function MediaDetailButtons({
  ref,
  media,
  actions,
  selectedSeason,
  isSelectSeasonButtonLoading = false,
  hasTVPreferredFocus = false,
  style,
  ...handlers
}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // An action without a description vanishes through the empty list, and a button with neither
  // text nor icon is filtered out. Repeats are removed after that, so a button that cannot be
  // shown does not displace one that can. The order of the actions becomes the order of the row.
  const buttons = withoutRepeats(
    actions
      .flatMap(
        action =>
          describeButton(action, {media, handlers, selectedSeason, isSelectSeasonButtonLoading, t}) ?? [],
      )
      .filter(({text, iconType}) => text || iconType),
  );

  // What comes late, such as "Buy" with its price, leaves the focus where the viewer has put it. What he has pressed may
  // go by that: "Watch" then takes its place.
  const [usedId, setUsedId] = useState<string>();
  // If Rent was pressed and the new list holds Watch and Buy, no id matches and the first button
  // is free to take the focus. If Buy was pressed, it is still there and keeps the focus. After
  // `elsewhere` this stays true whatever the list holds.
  const isFocusChosen = usedId === elsewhere || buttons.some(({id}) => id === usedId);

  // Not a state, so filling it from the ref callbacks causes no render. A button that goes leaves
  // null behind, which the `?.` in the calls below passes over.
  const handles = useLazyValue(() => new Map<string, InteractiveHandle | null>());
  const firstId = buttons[0]?.id ?? '';
  // `resetFocus` closes over the id of the first button, so the handle is made anew when that id
  // changes. The map is read at the call and therefore gives the handles of that moment.
  useImperativeHandle(
    ref,
    () => ({
      resetFocus: () => void handles.get(firstId)?.forceFocus(),
      focusSeasonButton: () => void handles.get('season')?.forceFocus(),
    }),
    [handles, firstId],
  );

  // The position decides: index 0 becomes the main button with the higher focus priority, and it
  // alone may ask for the preferred focus. For that the parent must want it, the viewer must not
  // have chosen yet, and the platform must not be tvOS.
  const row = (
    <View style={styles.row}>
      {buttons.map((button, index) => (
        <DescribedButton
          key={button.id}
          {...button}
          ref={handle => void handles.set(button.id, handle)}
          media={media}
          onUse={setUsedId}
          isMain={index === 0}
          focusPriority={index === 0 ? 1 : 0}
          hasTVPreferredFocus={index === 0 && hasTVPreferredFocus && !isFocusChosen && !isTVOS}
        />
      ))}
    </View>
  );
  // On a big screen each partner has a button with its own name, and the heading above the row
  // tells what those names are for.
  const hasPartners = actions.some(
    action => isCustomAction(action) && action.key === CustomActionKeys.DEEPLINKING,
  );

  // Leaving the row records `elsewhere` only if nothing was recorded before. After a press on Rent
  // its id stays, so the first button can still take over once Rent is gone. The sign-up button
  // lies outside the test for an empty row, so an anonymous viewer on mobile can get it even when
  // there are no actions.
  return (
    <>
      {buttons.length > 0 && (
        <FocusParent
          debugName={TAG}
          enterStrategy="byPriority"
          focusPriority={1}
          onFocusEscape={() => setUsedId(id => id ?? elsewhere)}
          style={style}
        >
          {isBigScreen && hasPartners && (
            <ZelvoText textType={TextType.Buttons} style={styles.label}>
              {t('deepLinking.watchOn', {postProcess: PostProcessors.ToUpperCase})}
            </ZelvoText>
          )}
          {isTablet ? (
            <ScrollView horizontal showsHorizontalScrollIndicator={false}>
              {row}
            </ScrollView>
          ) : (
            row
          )}
        </FocusParent>
      )}
      {isMobile && mw.configuration.isSignUpSignInEnabledInMediaDetails && mw.customer.isAnonymous && (
        <View style={styles.signUpPlace}>
          <ZelvoButton
            text={t('common.signUpSignIn')}
            onPress={handlers.onSignUpSignInPress}
            style={styles.signUp}
          />
        </View>
      )}
      {isMobile && <View style={styles.separator} />}
    </>
  );
});
