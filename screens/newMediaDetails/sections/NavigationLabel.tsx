import {useTranslation} from 'react-i18next';
import {FadingView} from '@/components/kit/animation';
import {MouseAwareView} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useMouseState} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';
import {sectionOpacityChangeDuration} from './sectionLayout';
import {useIsSectionEntered, type SectionNotifier} from './SectionNotifier';

const {icon, margins} = dimensions;

const stylesUpdater = new StylesUpdater(({overlayMediaDetails: {text}}) =>
  createStyles({
    place: {position: 'absolute', start: 0, end: 0, alignItems: 'center', pointerEvents: 'box-none'},
    next: {bottom: margins.xLarge},
    previous: {top: margins.xLarge},
    label: {...defaultStyles.noOutline, alignItems: 'center', rowGap: margins.medium},
    arrowFirst: {flexDirection: 'column-reverse'},
    text: {color: text.focused},
  }),
);

interface Props {
  type: 'next' | 'previous';
  /** A translation key. */
  label: string;
  transitionStateChangeNotifier: SectionNotifier;
  onPress: () => void;
}

/** Names the way to the neighbouring section; only a mouse can press it. */
export function NavigationLabel({type, label, transitionStateChangeNotifier, onPress}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {mouseEnabled} = useMouseState();
  const isEntered = useIsSectionEntered(transitionStateChangeNotifier);
  return (
    <FadingView
      opacity={isEntered ? 1 : 0}
      duration={sectionOpacityChangeDuration}
      style={[styles.place, styles[type]]}
    >
      <MouseAwareView
        mouseAware={mouseEnabled}
        onClick={onPress}
        style={[styles.label, type === 'previous' && styles.arrowFirst]}
        testID={`label_${type}_section`}
      >
        <ZelvoText textType={TextType.CalloutBold} style={styles.text}>
          {t(label, {postProcess: PostProcessors.ToUpperCase})}
        </ZelvoText>
        <Icon
          type={type === 'next' ? IconType.SlimArrowDown : IconType.SlimArrowUp}
          size={icon.xxsmall}
          color={styles.text.color}
        />
      </MouseAwareView>
    </FadingView>
  );
}
