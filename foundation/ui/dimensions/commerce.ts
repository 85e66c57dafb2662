import {box, sized} from './byDevice';

export const commerce = {
  order: {contentWidth: 800},
  cardElement: {bigScreen: 700, tablet: 500, mobile: 300},
  payments: {
    product: {
      tile: {...box([320, 360], [220, 300], [280, 300]), borderWidth: sized(4, 2)},
      subscriptionTile: {
        ...box([400, 420], [220, 290], [300, 300]),
        heightWithAdditionalPriceInfo: sized(480, 310, 350),
      },
    },
    productsListEndMargin: sized(0, 16),
    card: {selectableTile: box([400, 220], [300, 170])},
    cardTile: {...box([400, 220], [300, 170]), borderWidth: sized(4, 2), radius: sized(20, 12)},
    listPager: {size: sized(12, 8)},
    voucher: {popup: {width: 900}},
    subscription: {paymentForm: {maxWidth: sized(900, 600)}},
  },
  subscription: {
    popup: {width: 1200},
    voucherInitialButtonWidth: sized(400, 300),
    voucherContainerHeight: sized(160, 64),
    mainTile: {height: sized(420, 320, 300)},
    summaryTile: {width: 900},
    barcode: box([500, 160], [360, 120], [300, 100]),
    upsellTile: box([400, 300], [300, 240]),
  },
};
