import {useState} from 'react';
import {View, type ImageSourcePropType, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {useLazyEffect} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {scaleToScreen} from '@/mw/catalog/getPictureUrl';
import type {Avatar} from '@/mw/customer/Avatar';
import {mw} from '@/mw/mw';
import fallbackPicture from '@/packages/brand/current/commonResources/GenericFallbackAvatar.png';
import {ImageRound} from './ImageRound';
import {defaultSize} from './roundPictureSize';

/** The file's address in browsers, elsewhere a reference to it. */
const fallback: ImageSourcePropType =
  typeof fallbackPicture === 'string' ? {uri: fallbackPicture} : fallbackPicture;

const stylesUpdater = new StylesUpdater(({userAvatar}) =>
  createStyles({
    circle: {
      overflow: 'hidden',
      borderRadius: dimensions.maxRadius,
      backgroundColor: userAvatar.placeholder.background,
    },
  }),
);

type AvatarListener = ((avatar: Avatar | null | undefined) => void) | undefined;

interface Props {
  avatar?: Avatar | null | undefined;
  size?: number | undefined;
  style?: StyleProp<ViewStyle>;
  onAvatarPending?: AvatarListener;
  /** The picture, or the one that stands in for it, is known. */
  onAvatarReady?: AvatarListener;
}

async function findPicture(avatar: Avatar | null | undefined, size: number): Promise<string> {
  try {
    const [pixels] = scaleToScreen(size, size);
    return await mw.customer.getAvatarPictureUrl(avatar ?? undefined, pixels);
  } catch (error) {
    Log.warn('AvatarImage', 'No picture of the avatar:', error);
    return '';
  }
}

/** The round picture of a profile. */
export function AvatarImage({avatar, size = defaultSize, style, onAvatarPending, onAvatarReady}: Props) {
  const {circle} = useStyles(stylesUpdater);
  /** Without an address the one that stands in. */
  const [picture, setPicture] = useState<{id: string | undefined; address: string} | undefined>(undefined);

  useLazyEffect(() => {
    let isCurrent = true;
    const load = async () => {
      onAvatarPending?.(avatar);
      const address = await findPicture(avatar, size);
      if (!isCurrent) return;
      setPicture({id: avatar?.id, address});
      onAvatarReady?.(avatar);
    };
    void load();
    return () => {
      isCurrent = false;
    };
  }, [avatar?.id, avatar?.url, size]);

  return (
    <View style={[circle, {width: size, height: size}, style]}>
      {picture && (
        <ImageRound
          key={`${picture.id}|${picture.address}`}
          source={picture.address ? {uri: picture.address} : fallback}
          size={size}
          onError={() => setPicture({...picture, address: ''})}
        />
      )}
    </View>
  );
}
AvatarImage.displayName = 'AvatarImage';
