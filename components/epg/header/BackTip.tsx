/*
 * Draws a small strip at the top of the guide with an icon and a translated hint, and pressing it
 * moves the focus to the menu. The only state is whether the mouse is over it, which decides how
 * opaque it is.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {Pressable, View} from 'react-native';
import {useSTBMenu} from '@/components/kit/contexts/stbMenu';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';

const {icon, margins, opacity} = dimensions;
/**
 * The strip spans the full width but lets pointer events through, so that only the tip itself
 * catches the mouse and what lies beside it stays usable.
 */
const stylesUpdater = new StylesUpdater(({epgScreen}) =>
  createStyles({
    place: {position: 'absolute', top: 0, start: 0, end: 0, alignItems: 'center', pointerEvents: 'box-none'},
    tip: {flexDirection: 'row', alignItems: 'center', columnGap: margins.small, padding: margins.small},
    resting: {opacity: opacity.xhigh},
    text: {color: epgScreen.backTip},
  }),
);

/** The guide hides the menu: this is a mouse's way to it. */
export function BackTip() {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // Outside a menu context this may be undefined, and then a press does nothing.
  const menu = useSTBMenu();
  const [isHovered, setHovered] = useState(false);
  return (
    <View style={styles.place}>
      <Pressable
        tabIndex={-1}
        onPress={() => menu?.focusMenu()}
        onHoverIn={() => setHovered(true)}
        onHoverOut={() => setHovered(false)}
        style={[styles.tip, !isHovered && styles.resting]}
        testID="epg_back_tip"
      >
        <Icon type={IconType.BackSTB} size={icon.xxsmall} color={styles.text.color} />
        <ZelvoText upperCase numberOfLines={1} textType={TextType.EpgBackTip} style={styles.text}>
          {t('epg.backTip')}
        </ZelvoText>
      </Pressable>
    </View>
  );
}
