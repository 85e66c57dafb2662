/*
 * Draws the teams of a match side by side, each with its logo, if it has one, above its name. Each
 * team's box takes half the width of a tile's poster. Logos go through MediaPicture, which brings
 * its placeholder and its new attempts after a failure.
 */
import {memo, useMemo} from 'react';
import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {PictureMode, PictureType, type Picture} from '@/foundation/domain';
import {dimensions} from '@/foundation/ui/dimensions';
import type {SportEventObject} from '@/mw/model/media/SportEventObject';
import {mw} from '@/mw/mw';
import {MediaPicture} from '../posters/MediaPicture';

const {margins, tile} = dimensions;
const logoSize = {width: 150, height: 100};

const stylesUpdater = new StylesUpdater(({sportEventTile}) =>
  createStyles({
    poster: {flexDirection: 'row', backgroundColor: sportEventTile.background},
    team: {
      width: Math.floor(tile.poster.width / 2),
      height: tile.poster.height,
      alignItems: 'center',
      justifyContent: 'center',
      padding: margins.xsmall,
    },
    // On phones half a poster is smaller than the logo.
    logo: {...logoSize, maxWidth: '100%', flexShrink: 1},
    name: {textAlign: 'center', color: sportEventTile.teamName},
  }),
);

function TeamLogo({logo}: {logo: Picture}) {
  const styles = useStyles(stylesUpdater);
  // The source object must stay the same between renders: MediaPicture is memoised and ties its
  // failed state to it.
  const source = useMemo(() => {
    const {width, height} = logoSize;
    return {uri: mw.catalog.getPictureUrl(logo, PictureType.Tile, width, height, PictureMode.FIT)};
  }, [logo]);
  return (
    <View style={styles.logo}>
      <MediaPicture source={source} />
    </View>
  );
}

/** Who plays against whom, the home team first. */
export const SportTeamsPoster = memo(function SportTeamsPoster({event}: {event: SportEventObject}) {
  const styles = useStyles(stylesUpdater);
  // Sorting works in place, so a copy is sorted to leave the event's own list alone. For an away
  // team a and a home team b the result is 1 - 0 = 1, which puts b first.
  const teams = [...event.teams].sort((a, b) => Number(b.isHome) - Number(a.isHome));
  return (
    <View style={styles.poster}>
      {teams.map(({name, logo}) => (
        <View key={name} style={styles.team}>
          {logo && <TeamLogo logo={logo} />}
          <ZelvoText numberOfLines={2} textType={TextType.TileSubheadMedium} style={styles.name}>
            {name}
          </ZelvoText>
        </View>
      ))}
    </View>
  );
});
