/*
 * Defines the themed styles and the props for one entry of the profile selection on big screens,
 * which is either a profile or an action such as adding one.
 */
import {useRef} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {TAFocusReporter, useMouseAwareProps} from '@/components/focus';
import {Icon, IconType} from '@/components/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/styling';
import {TextType, ZelvoText} from '@/components/text';
import {useLazyEffect} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Size} from '@/foundation/ui/screen';
import {AvatarImage} from './AvatarImage';
import {avatarSize, FocusFrame} from './FocusFrame';
import {getProfileSwitcherLabel, isProfileDataType, type ProfileSwitcherItem} from './profileSwitcherItem';

const {medium, xLarge, xxLarge} = dimensions.margins;

const stylesUpdater = new StylesUpdater(({settingsScreen}) => {
  const {name} = settingsScreen.bigScreen.profileSelect.item;
  // In a style list, focusedLabel has to come after label: it replaces only the two margins and
  // keeps colour and alignment. Focus thus brings the label closer and lets it use the full width.
  return createStyles({
    item: {alignItems: 'center'},
    label: {color: name, textAlign: 'center', marginTop: xxLarge, marginHorizontal: xLarge},
    focusedLabel: {marginTop: medium, marginHorizontal: 0},
  });
});

interface Props {
  item: ProfileSwitcherItem;
  /**
   * Supplied by the owner, together with the size.
   */
  focused: boolean;
  size: Size;
}

