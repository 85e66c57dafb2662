/*
 * Draws a centred row of dots after its children and sets the current page's dot apart.
 * Interactive dots are buttons that ask for their own page, however far away, and leave it to the
 * receiver of the request to limit the jump. Otherwise they are plain views, with all but the
 * current one dimmed.
 */
import {View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import type {PageNavigatorProps} from './PageNavigatorProps';

/**
 * Together with the margin on both sides, this gives the width that one dot takes up in the row.
 */
export const dotSize = 10;
export const dotMargin = dimensions.margins.xsmall;

/**
 * A radius of half the size turns the square into a circle: 10 gives 5.
 */
const stylesUpdater = new StylesUpdater(({button}) =>
  createStyles({
    row: {flexDirection: 'row', justifyContent: 'center'},
    dot: {
      width: dotSize,
      maxWidth: dotSize,
      height: dotSize,
      maxHeight: dotSize,
      borderRadius: dotSize / 2,
      margin: dotMargin,
    },
    plain: {backgroundColor: button.primary.background.focused},
    other: {opacity: dimensions.opacity.medium},
  }),
);

/** One dot for each page. */
export const DotsPageNavigator = ({
  pageIndex,
  numberOfPages,
  onPageRequest,
  interactive = true,
  children,
}: PageNavigatorProps & {interactive?: boolean}) => {
  const styles = useStyles(stylesUpdater);
  return (
    <>
      {children}
      <View style={styles.row}>
        {Array.from({length: numberOfPages}, (_, index) =>
          interactive ? (
            <ZelvoButton
              key={`dot-${index}`}
              style={styles.dot}
              isSelected={index === pageIndex}
              onPress={() => onPageRequest(index)}
            />
          ) : (
            <View
              key={`dot-${index}`}
              style={[styles.dot, styles.plain, index !== pageIndex && styles.other]}
            />
          ),
        )}
      </View>
    </>
  );
};
