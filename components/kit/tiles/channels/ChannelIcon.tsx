import {useMemo, type ReactNode, type Ref} from 'react';
import {StyleSheet, View, type FocusEvent, type StyleProp, type ViewStyle} from 'react-native';
import {InteractionSuspense} from '@/components/kit/conditional';
import {Interactive, type InteractiveHandle} from '@/components/kit/focus';
import {ZelvoImage} from '@/components/kit/images';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {PictureMode, PictureType} from '@/foundation/domain';
import {useAdaptedState, useFunction, useImageAspectRatio} from '@/foundation/hooks';
import {prepareChannelData} from '@/foundation/media';
import {isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import {mw} from '@/mw/mw';
import {getInnerIconSize, type ChannelIconSizeType, type ChannelIconType} from './channelIconSizes';
import {useChannelAvailability} from '@/components/kit/mwHooks';
import {useChannelIconStyle} from './useChannelIconStyle';

/** For what stands for a channel that the viewer cannot watch. */
export const {unavailableChannelStyle} = createStyles({
  unavailableChannelStyle: {opacity: dimensions.opacity.xxlow},
});

const styles = createStyles({
  content: {
    ...defaultStyles.noOutline,
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
const nameUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({name: {textAlign: 'center', color: defaultColors.text}}),
);

export interface ChannelIconProps {
  ref?: Ref<InteractiveHandle | null> | undefined;
  channelId?: string | undefined;
  type: ChannelIconType;
  size: ChannelIconSizeType;
  isSelected?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
  /** With one of these handlers the icon can take the focus. */
  onPress?: ((channelId: string) => void) | undefined;
  onFocus?: ((channelId: string, event?: FocusEvent) => void) | undefined;
  onBlur?: (() => void) | undefined;
  /** With true it keeps the icon from showing and telling its focus. */
  onFocusCapture?: ((channelId: string) => boolean) | undefined;
  withInteractionSuspense?: boolean | undefined;
  children?: ReactNode;
}

function ChannelName({channelId, name}: {channelId: string; name: string}) {
  const {name: nameStyle} = useStyles(nameUpdater);
  const isAvailable = useChannelAvailability(channelId) || mw.catalog.getChannelById(channelId)?.isVirtual;
  return (
    <ZelvoText
      numberOfLines={2}
      textType={TextType.CalloutMicro}
      style={[nameStyle, !isAvailable && unavailableChannelStyle]}
      testID={`text_${name}`}
    >
      {name}
    </ZelvoText>
  );
}

/** A channel's logo, or its name, in a square; pressable when somebody wants to know. */
export function ChannelIcon({
  ref,
  channelId = '',
  type,
  size,
  isSelected = false,
  style,
  onPress,
  onFocus,
  onBlur,
  onFocusCapture,
  withInteractionSuspense = false,
  children,
}: ChannelIconProps) {
  const [isFocused, setFocused] = useAdaptedState(isSelected, isSelected, last => last && isSelected);
  const logoSize = getInnerIconSize(size);
  const channel = useMemo(
    () =>
      channelId
        ? prepareChannelData(channelId, PictureType.Logo, logoSize, logoSize, PictureMode.FIT)
        : undefined,
    [channelId, logoSize],
  );
  const aspectRatio = useImageAspectRatio(channel?.url);
  const {iconContainerStyle, imageStyle} = useChannelIconStyle(
    isSelected,
    isFocused,
    type,
    size,
    style,
    aspectRatio ?? 0,
  );
  const hasLogo = !!channel?.url && aspectRatio !== 0;
  const source = useMemo(() => ({uri: channel?.url}), [channel?.url]);

  const takeFocus = useFunction((event?: FocusEvent) => {
    if (onFocusCapture?.(channelId)) return;
    setFocused(true);
    onFocus?.(channelId, event);
  });
  const loseFocus = useFunction(() => {
    setFocused(false);
    onBlur?.();
  });

  const logo = imageStyle && (
    <ZelvoImage
      source={source}
      resizeMode="contain"
      style={imageStyle as object}
      testID={`image_${channel?.name}`}
    />
  );
  const content = (
    <>
      {hasLogo && (withInteractionSuspense ? <InteractionSuspense>{logo}</InteractionSuspense> : logo)}
      {channel && !hasLogo && <ChannelName channelId={channelId} name={channel.name} />}
      {children}
    </>
  );
  return (
    <View style={iconContainerStyle} testID="channel_icon">
      {onPress || onFocus || onBlur ? (
        <Interactive
          ref={ref}
          activeOpacity={1}
          focusOnPress={isWeb}
          onPress={() => onPress?.(channelId)}
          onFocus={takeFocus}
          onBlur={loseFocus}
          style={styles.content}
          testID={`button_channel_${StringUtils.humanCaseToOneWord(channel?.name ?? '')}`}
        >
          {content}
        </Interactive>
      ) : (
        content
      )}
    </View>
  );
}
