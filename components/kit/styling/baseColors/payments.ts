/*
 * Provides the colours for products, orders, subscriptions and the payment forms, as one group of
 * what createBaseColors returns. Status colours come mostly from paymentLabels, which the table in
 * controls reads too, so a change there shows in both.
 */
import {isBigScreen, isMobile} from '@/foundation/platform';
import type {ColorPalette} from '../palette';
import {transparent} from '../colors';
import {low, medium, xlow, xxhigh, xxlow, xxxlow, xxxxlow} from './levels';

/** Products, orders and subscriptions. */
export const payments = (palette: ColorPalette) => {
  const {background1, background2, background3, background5, background6} = palette;
  // popup is read for its background alone: the wizard takes the top for its ground and the bottom
  // for its menu, and the bottom also edges an unfocused product.
  const {base3, black, error, label1, paymentLabels, popup, red, subscriptions, white} = palette;
  // A discount background of '' yields planOptionLabel, while '#112233' is kept. This needs ||,
  // since ?? would let the empty string through, and StylesUpdater accepts an empty value at
  // exactly that path. In subscriptionPopup the keys do not mirror paymentLabels one to one:
  // paymentLabels.pending paints suspended and paused, whereas pending itself takes base3. The
  // paymentMethodModal and the frame stay on white, with a black icon, so an operator's own white
  // recolours them too.
  return {
    payments: {
      productsPager: {base: transparent(white, xlow), current: white},
      product: {
        tile: {background: background1},
        radio: {outerBackground: transparent(white, xlow), innerBackground: white},
        border: {
          mobile: transparent(white, xlow),
          selected: white,
          focused: white,
          unfocused: popup.background.bottom,
        },
      },
      settings: {
        tile: {background: isBigScreen ? transparent(background6, low) : 'transparent', text: label1},
      },
      order: {
        numberedList: {background: background6},
        detailsButton: {border: transparent(white, medium)},
      },
      orderDetails: {
        subtitle: {text: transparent(white, xxhigh)},
        price: {background: background3},
        cancel: {background: transparent(white, xxxlow)},
      },
      subscription: {
        numberedList: {background: transparent(palette.input.background.unfocused, xxlow)},
      },
      rentalLabel: {text: white},
      wizard: {background: popup.background.top, menuBackground: popup.background.bottom},
    },
    paymentMethodModal: {
      background: white,
      border: white,
      closeButton: {background: white, border: black, icon: black},
    },
    paymentMethodIFrame: {background: white},
    subscription: {
      discount: {
        textDecorationColor: red,
        text: subscriptions.discount.text,
        background: subscriptions.discount.background || subscriptions.planOptionLabel,
      },
      tile: {
        background: isMobile ? 'transparent' : background6,
        planOptionLabel: subscriptions.oneTimeSub.text,
        planOptionBackground: subscriptions.oneTimeSub.background,
        borderColor: subscriptions.planTileBorder,
      },
      mainTile: {background: palette.tile.background.selected},
    },
    subscriptionPopup: {
      text: label1,
      background: background2,
      borderColor: background5,
      active: paymentLabels.success,
      cancelled: paymentLabels.canceled,
      gracePeriod: paymentLabels.gracePeriod,
      suspended: paymentLabels.pending,
      paused: paymentLabels.pending,
      incomplete: paymentLabels.failed,
      pending: base3,
      separator: transparent(white, xlow),
      errorLabel: error,
    },
    subscriptionScreen: {warningBackground: transparent(white, xxxxlow)},
    barcode: {border: transparent(white, 0.1)},
  };
};
