import {memo, useEffect, useRef} from 'react';
import {useTranslation} from 'react-i18next';
import {type View, type StyleProp, type ViewStyle} from 'react-native';
import {IconPosition, ZelvoButton, type ButtonIcon} from '@/components/kit/buttons';
import {FocusParent, TAFocusReporter} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {useMouseState} from '@/foundation/hooks';
import {isBigScreen, isDesktopBrowser, isMobile} from '@/foundation/platform';
import {getValue} from '@/foundation/ui/screen';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {handlerOfAction, PromotionalBannerAction} from '../actions/PromotionalBannerAction';
import {actionButtonsSpacing, actionButtonTheme} from '../bannerDimensions';
import type {BannerActionHandlers} from '../BannerProps';

const looks: Record<PromotionalBannerAction, {text: string; icon?: ButtonIcon}> = {
  [PromotionalBannerAction.MoreInfo]: {text: 'common.moreInfo'},
  [PromotionalBannerAction.StartEventPlayback]: {
    text: 'newMediaDetails.watchNow',
    icon: {type: IconType.Play, position: IconPosition.LEFT},
  },
  [PromotionalBannerAction.RestartEventPlayback]: {
    text: 'newMediaDetails.restart',
    icon: {type: IconType.Restart, position: IconPosition.LEFT},
  },
  [PromotionalBannerAction.StartTitlePlayback]: {
    text: 'newMediaDetails.watch',
    icon: {type: IconType.Play, position: IconPosition.LEFT},
  },
};

const styles = createStyles({
  row: {width: '100%', flexDirection: 'row'},
  column: {width: '100%'},
  button: {
    marginTop: 0,
    ...getValue<ViewStyle>({
      mobile: {alignSelf: 'center', width: '100%'},
      tablet: {alignSelf: 'flex-start', width: 335},
      defaultValue: {alignSelf: 'flex-start'},
    }),
  },
  nextInRow: {marginStart: actionButtonsSpacing},
  nextInColumn: {marginTop: actionButtonsSpacing},
});

export interface ActionsMenuProps {
  media: MediaObject;
  actions: readonly PromotionalBannerAction[];
  handlers: BannerActionHandlers;
  actionButtonStyle?: StyleProp<ViewStyle>;
  /** Given, the row that hosts the banner has the focus in the buttons' stead. */
  staticallyFocused?: boolean | undefined;
  focusable?: boolean | undefined;
}

export const PromotionalBannerActionsMenu = memo(function PromotionalBannerActionsMenu({
  media,
  actions,
  handlers,
  horizontal,
  actionButtonStyle,
  staticallyFocused,
  focusable,
}: ActionsMenuProps & {horizontal: boolean}) {
  const {t} = useTranslation();
  const isPointed = useMouseState().mouseEnabled || isMobile;
  const staticFocusRef = useRef<View>(null);
  useEffect(() => {
    if (isBigScreen && staticallyFocused && staticFocusRef.current)
      TAFocusReporter.reportFocusByRef(staticFocusRef);
  }, [staticallyFocused]);

  return (
    <FocusParent style={horizontal ? styles.row : styles.column}>
      {actions.map((action, index) => (
        <ZelvoButton
          // By its place: a button keeps the focus when the next page gives it another action.
          key={index}
          theme={actionButtonTheme}
          useSpecialPrimaryStyling={isDesktopBrowser && index === 0}
          text={t(looks[action].text)}
          icon={looks[action].icon}
          disabled={isBigScreen && focusable === false}
          scrollOnFocus={false}
          staticallyFocused={isPointed ? undefined : staticallyFocused}
          staticFocusRef={staticFocusRef}
          style={[
            styles.button,
            actionButtonStyle,
            index > 0 && (horizontal ? styles.nextInRow : styles.nextInColumn),
          ]}
          onPress={() => handlers[handlerOfAction[action]](media)}
        />
      ))}
    </FocusParent>
  );
});
