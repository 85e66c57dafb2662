/*
 * Draws the registered devices in one or two columns, with checkboxes while some are being chosen
 * for removal. It keeps no state of its own: the devices, the choice and the rules all come from
 * `RegisteredDevices`, and a press goes back through `toggle`. Devices managed by the operator get
 * their own colours and a general label instead of their name.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Checkbox} from '@/components/kit/buttons';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {ZelvoFlatList} from '@/components/kit/lists/basic';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/palette';
import {TextType, ZelvoText} from '@/components/kit/text';
import {indexKeyExtractor} from '@/foundation/core/functions';
import {useScreenInfo} from '@/foundation/hooks';
import {isBigScreen, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Device} from '@/mw/customer/Device';
import type {RegisteredDevices} from './useRegisteredDevices';

const {buttons, icon, margins, settings} = dimensions;

const stylesUpdater = new StylesUpdater(({settingsScreen, button}) => {
  const {listItem} = settingsScreen.mobile.device;
  // The list's side padding is smaller by `margins.small` because each cell adds that much again,
  // so the rows begin exactly at the container's padding. The transparent border on big screens
  // holds the place for the focus colour, so a row does not change its size when focused.
  return createStyles({
    content: {paddingHorizontal: settings.container.padding - margins.small, paddingVertical: margins.small},
    cell: {padding: margins.small},
    row: {
      ...defaultStyles.noOutline,
      flexDirection: 'row',
      alignItems: 'center',
      height: buttons.large + margins.small,
      paddingHorizontal: margins.large,
      borderRadius: settings.container.radius,
      borderWidth: isBigScreen ? 4 : 0,
      borderColor: 'transparent',
      backgroundColor: listItem.background,
    },
    operatorManaged: {backgroundColor: listItem.operator},
    focused: {borderColor: button.primary.background.focused},
    checkbox: {marginEnd: margins.medium},
    label: {flex: 1, color: listItem.label},
    operatorLabel: {color: constColors.black},
    currentColor: listItem.current,
  });
});

export function DeviceList({
  devices,
  currentId,
  chosen,
  isSelecting,
  isRemovable,
  toggle,
}: RegisteredDevices) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {isLandscape} = useScreenInfo().orientation;
  // Two columns on big screens and on tablets held in landscape, one everywhere else. Turning a
  // tablet therefore changes the number while the list is open.
  const columns = isBigScreen || (isTablet && isLandscape) ? 2 : 1;

  const renderItem = ({item: device, index}: {item: Device; index: number}) => {
    // Decides about both the checkbox and the press. Outside the selection, or on a device that
    // can't be removed, the row is still drawn as an `Interactive`, but a press does nothing.
    const isSelectable = isSelecting && isRemovable(device);
    // The cells share the width evenly: 100 / 2 gives 50% each, 100 / 1 the full width. `chosen`
    // is searched by identity, so it must hold the same objects as `devices`.
    return (
      <View style={[styles.cell, {width: `${100 / columns}%`}]}>
        <Interactive
          testID={`item_${index}`}
          activeOpacity={1}
          onPress={() => isSelectable && toggle(device)}
          style={[styles.row, !device.isCustomerManaged && styles.operatorManaged]}
          styleFocused={styles.focused}
        >
          {isSelectable && (
            <Checkbox testID="checkbox" selected={chosen.includes(device)} style={styles.checkbox} />
          )}
          <ZelvoText
            textType={TextType.Body}
            numberOfLines={1}
            style={[styles.label, !device.isCustomerManaged && styles.operatorLabel]}
          >
            {device.isCustomerManaged ? device.name : t('settings.operatorManaged')}
          </ZelvoText>
          {device.id === currentId && (
            <Icon type={IconType.OvalDevice} size={icon.xsmall} color={styles.currentColor} />
          )}
        </Interactive>
      </View>
    );
  };

  // React Native's `FlatList` can't change `numColumns` while it is mounted. With the number as
  // the key, a turned tablet gets a new list instead of an error, which also starts again at the
  // top.
  return (
    <ZelvoFlatList
      key={columns}
      testID="list_registered_devices"
      data={devices}
      numColumns={columns}
      keyExtractor={indexKeyExtractor}
      renderItem={renderItem}
      contentContainerStyle={styles.content}
    />
  );
}
