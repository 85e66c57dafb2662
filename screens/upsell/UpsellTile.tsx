/*
 * Draws one add-on with its name, a check mark if it is owned, a short text and a button. The
 * button is only a picture of the action: its container lets touches through, and the whole tile
 * reacts through press. Focus is either the tile's own state or given by a grid, and that choice
 * also decides whether the tile is interactive or a plain view driven through its ref.
 */
import {useImperativeHandle, useState, type Ref} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import type {TileHandle} from '@/components/kit/swimlanes/tiles';
import {TextType} from '@/components/kit/text';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PurchaseFlowType} from '@/packages/brand/BrandBuildConfig';
import type {UpsellProduct} from './useUpsellProducts';

const {margins, icon, subscription, tile} = dimensions;

/**
 * A phone's tile fills the width, others have a fixed size. The border keeps its width and changes
 * only its colour with the focus, so nothing shifts. The foot takes the spare height and holds the
 * button at the bottom.
 */
const stylesUpdater = new StylesUpdater(({payments: {product}}) =>
  createStyles({
    tile: {
      ...defaultStyles.noOutline,
      ...(isPhone ? {width: '100%'} : subscription.upsellTile),
      padding: margins.large,
      gap: margins.medium,
      borderRadius: 20,
      borderWidth: tile.borderWidth,
      borderColor: product.border.unfocused,
      backgroundColor: product.tile.background,
    },
    focused: {borderColor: product.border.focused},
    head: {flexDirection: 'row', alignItems: 'center', gap: margins.small},
    name: {flexShrink: 1},
    foot: {flex: 1, justifyContent: 'flex-end', pointerEvents: 'none'},
  }),
);

interface Props {
  ref?: Ref<TileHandle> | undefined;
  product: UpsellProduct;
  /**
   * Blocks presses, disables the button and changes its label to the processing text.
   */
  isBeingPaid: boolean;
  purchaseFlowType: PurchaseFlowType;
  /** Given by a grid that moves the focus in the tile's stead. */
  staticallyFocused?: boolean | undefined;
  onPress: (product: UpsellProduct) => void;
}

export function UpsellTile({ref, product, isBeingPaid, purchaseFlowType, staticallyFocused, onPress}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const [hasFocus, setHasFocus] = useState(false);
  const press = () => {
    // Tested here because both the tile's own press and the ref's handle come through this
    // function.
    if (!isBeingPaid) onPress(product);
  };
  // With no dependency list the handle is renewed on each render, so a grid's press sees the
  // current isBeingPaid and onPress.
  useImperativeHandle(ref, () => ({onPress: press}));

  const {name, isEntitled, unsubscriptionPending, shortDescription = ''} = product;
  // The grid's word wins even when it is false; the tile's own state counts only when
  // staticallyFocused is undefined.
  const isFocused = staticallyFocused ?? hasFocus;
  const isForSale = !isEntitled && purchaseFlowType !== PurchaseFlowType.Disabled;
  // An add-on not yet owned reads 'purchaseButton' in the Message flow but 'viewDetails' in the
  // Disabled one; an owned one reads 'viewDetails' in any flow.
  const actionKey = isForSale ? 'purchaseButton' : 'viewDetails';
  const frame = {
    testID: `tile_upsell_${product.id}`,
    style: [styles.tile, isFocused && styles.focused],
    onPress: press,
  };
  const content = (
    <>
      <View style={styles.head}>
        <PaymentText textType={TextType.Title4} numberOfLines={1} style={styles.name}>
          {name}
        </PaymentText>
        {isEntitled && (
          <Icon
            type={unsubscriptionPending ? IconType.CheckOrange : IconType.CheckGreen}
            size={icon.xsmall}
          />
        )}
      </View>
      <PaymentText dimmed textType={TextType.UpsellTileDescription} numberOfLines={2}>
        {unsubscriptionPending ? t('upsell.pendingUnsubscription') : shortDescription}
      </PaymentText>
      <View style={styles.foot}>
        <ZelvoButton
          theme={ZelvoButtonTheme.Primary}
          text={t(`subscription.${isBeingPaid ? 'tile.processing' : actionKey}`)}
          disabled={isBeingPaid}
          staticallyFocused={isFocused}
        />
      </View>
    </>
  );
  // The test is for undefined, not for false: an unfocused tile in a focus-moving grid gets false
  // and must still not become focusable itself. The plain view leaves out onPress, which arrives
  // through the ref.
  return staticallyFocused === undefined ? (
    <Interactive {...frame} onFocusStateChanged={setHasFocus}>
      {content}
    </Interactive>
  ) : (
    <View testID={frame.testID} style={frame.style}>
      {content}
    </View>
  );
}
