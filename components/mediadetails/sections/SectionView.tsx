import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {FocusParent, type FocusParentProps} from '@/foundation/focus';
import {dimensions} from '@/foundation/ui/dimensions';
import {mediaDetailHorizontalMargin} from '../mediaDetailMargins';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({mediaDetailsScreen}) =>
  createStyles({
    section: {marginTop: margins.large},
    title: {
      color: mediaDetailsScreen.label,
      marginHorizontal: mediaDetailHorizontalMargin,
      marginBottom: margins.small,
    },
  }),
);

interface Props extends FocusParentProps {
  title?: string | undefined;
  focusable?: boolean | undefined;
}

/** A part of the details under a headline. */
export function SectionView({title, focusable = true, style, children, ...focusParent}: Props) {
  const styles = useStyles(stylesUpdater);
  const content = (
    <>
      {title ? (
        <ZelvoText textType={TextType.Headline} style={styles.title}>
          {title}
        </ZelvoText>
      ) : null}
      {children}
    </>
  );
  return focusable ? (
    <FocusParent {...focusParent} style={[styles.section, style]}>
      {content}
    </FocusParent>
  ) : (
    <View style={[styles.section, style]}>{content}</View>
  );
}
