/*
 * Gives the player's time texts a common look: one trimmed line in the theme's progress colour,
 * where callers may override the text type and, through their style, the colour.
 */
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText, type ZelvoTextProps} from '@/components/kit/text';

const stylesUpdater = new StylesUpdater(({progressBar}) => createStyles({label: {color: progressBar.text}}));

export function PlayerTimeLabel({style, ...props}: ZelvoTextProps) {
  const {label} = useStyles(stylesUpdater);
  return (
    <ZelvoText textType={TextType.Callout} trimLine numberOfLines={1} {...props} style={[label, style]} />
  );
}
PlayerTimeLabel.displayName = 'PlayerTimeLabel';
