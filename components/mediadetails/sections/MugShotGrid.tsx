import {useMemo, useState} from 'react';
import {View} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Grid} from '@/components/kit/grids';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {MediaPicture} from '@/components/kit/tiles';
import type {Credits} from '@/foundation/domain';
import {getCreditsFullName, getPictureUrl} from '@/foundation/media';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mediaDetailHorizontalMargin} from '../mediaDetailMargins';

const {margins, opacity} = dimensions;

const diameter = isMobile ? 81 : 175;
const mugShotWidth = isMobile ? 120 : 250;
const mugShotPadding = (mugShotWidth - diameter) / 2;
const pictureSize = {width: diameter, height: diameter};

const stylesUpdater = new StylesUpdater(({columnTile: {poster}, mediaDetailsScreen}) =>
  createStyles({
    grid: {marginHorizontal: mediaDetailHorizontalMargin - mugShotPadding},
    cell: {
      ...defaultStyles.noOutline,
      width: mugShotWidth,
      alignItems: 'center',
      marginBottom: margins.medium,
    },
    picture: {
      ...pictureSize,
      borderRadius: diameter / 2,
      overflow: 'hidden',
      backgroundColor: poster.placeholder.background,
    },
    name: {color: mediaDetailsScreen.label, textAlign: 'center', marginTop: margins.small},
    focused: {opacity: opacity.medium},
  }),
);

function MugShot({credits, spacing}: {credits: Credits; spacing: number}) {
  const styles = useStyles(stylesUpdater);
  const [isFocused, setFocused] = useState(false);
  const source = useMemo(() => getPictureUrl(credits, pictureSize), [credits]);
  return (
    <Interactive
      activeOpacity={1}
      onFocusStateChanged={setFocused}
      style={[styles.cell, {marginStart: spacing}]}
      testID="button_mugshot"
    >
      <View style={styles.picture}>
        <MediaPicture source={source} mediaType="credits" iconSize={0.4 * diameter} />
      </View>
      <ZelvoText
        numberOfLines={2}
        textType={TextType.Subhead}
        style={[styles.name, isFocused && styles.focused]}
      >
        {getCreditsFullName(credits)}
      </ZelvoText>
    </Interactive>
  );
}

/** The cast with its portraits, for catalogues that have them. */
export const MugShotGrid = ({credits}: {credits: readonly Credits[]}) => (
  <Grid
    data={credits}
    itemWidth={mugShotWidth}
    minimumSpacing={margins.small}
    maximumSpacing={mugShotPadding}
    keyExtractor={(_, index) => String(index)}
    createElement={({data, spacing}) => <MugShot credits={data} spacing={spacing} />}
    style={useStyles(stylesUpdater).grid}
  />
);
