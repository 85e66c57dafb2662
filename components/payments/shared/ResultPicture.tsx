import {View} from 'react-native';
import {SvgMarkup} from '@/components/kit/images/SvgMarkup';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';

const size = isBigScreen ? {width: 907, height: 230} : {width: 347, height: 125};

const waitingColor = '#d98a1f';
const colorsUpdater = new StylesUpdater(({subscriptionPopup}) => subscriptionPopup);

/** Place, turn and colour of each scrap, mirrored on the other side. */
const confetti = [
  [140, 40, 30, '#ffc857'],
  [165, 150, -25, '#5bc0eb'],
  [205, 85, 60, '#ff6b8b'],
  [240, 185, 15, '#ffc857'],
  [262, 30, -40, '#8f7bff'],
  [290, 120, 45, '#4cd4a0'],
  [350, 65, -15, '#5bc0eb'],
  [385, 165, 70, '#ff6b8b'],
] as const;

const drawConfetti = () =>
  confetti
    .map(
      ([x, y, turn, color]) =>
        `<rect x="-11" y="-4" width="22" height="8" rx="3" fill="${color}" transform="translate(${x} ${y}) rotate(${turn})"/>` +
        `<circle cx="${12 - x}" cy="${y - 8}" r="6" fill="${color}"/>` +
        `<rect x="-9" y="-4" width="18" height="8" rx="3" fill="${color}" transform="translate(${-x - 14} ${225 - y}) rotate(${-turn})"/>`,
    )
    .join('');

const drawBadge = (color: string, sign: string) =>
  `<circle cy="115" r="105" fill="${color}" opacity="0.15"/><circle cy="115" r="78" fill="${color}"/>` +
  `<path d="${sign}" fill="none" stroke="#fff" stroke-width="14" stroke-linecap="round" stroke-linejoin="round"/>`;

/** The picture above the outcome of a payment. */
export function ResultPicture({
  error,
  pending,
}: {
  error?: boolean | undefined;
  pending?: boolean | undefined;
}) {
  const colors = useStyles(colorsUpdater);
  const kind = error ? 'failure' : pending ? 'pending' : 'success';
  const drawing = {
    failure: drawBadge(colors.errorLabel, 'M0 75v48M0 154v1'),
    pending: drawBadge(waitingColor, 'M0 72v45l30 20'),
    success: drawConfetti() + drawBadge(colors.active, 'M-34 117l24 24 45-50'),
  }[kind];
  const width = Math.round((230 * size.width) / size.height);
  return (
    <View testID={`image_${kind}`}>
      <SvgMarkup
        {...size}
        markup={`<svg xmlns="http://www.w3.org/2000/svg" viewBox="${-width / 2} 0 ${width} 230">${drawing}</svg>`}
      />
    </View>
  );
}
