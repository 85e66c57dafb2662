import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {popupReversedActions} from '@/components/kit/popups';
import {SelectionPopup} from '@/components/kit/selectors';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, useTextStyle, ZelvoText} from '@/components/kit/text';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ParentalControlRating} from '@/mw/parentalControl/ParentalControlRating';
import {getPCRatingDescriptionTranslation} from './ParentalControlUtils';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    information: {width: isPhone ? '100%' : 700, maxWidth: '100%', alignSelf: 'center', gap: margins.medium},
    lists: {flexDirection: isPhone ? 'column' : 'row', gap: margins.small},
    list: isPhone ? {} : {flex: 1},
    text: {color: popup.text},
  }),
);

interface Props {
  title: string;
  rating: ParentalControlRating;
  initialRating: string | undefined;
  onConfirm: (authority: string, rating: string) => void;
  onClose: () => void;
}

/** The highest allowed rating of one authority, with what it lets through. Mounted while it is open. */
export function ParentalControlRatingSelectionPopup({title, rating, initialRating = '', ...props}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {lineHeight = 0} = useTextStyle(TextType.Callout);
  const [selected, setSelected] = useState(initialRating);
  const {authority, ratings} = rating;
  const blocked = rating.ratingsMap.get(selected) ?? [];
  const lists = {allowed: ratings.filter(name => !blocked.includes(name)), blocked};
  const options = ratings.map(name => ({
    key: name,
    text: name,
    selected: name === selected,
    focusPriority: name === selected ? 1 : 0,
    onPress: () => setSelected(name),
  }));
  // The buttons stay in their place, however long the texts are.
  const renderText = (text: string, lines: number) => (
    <ZelvoText textType={TextType.Callout} style={[styles.text, {minHeight: lines * lineHeight}]}>
      {text}
    </ZelvoText>
  );

  return (
    <SelectionPopup
      visible
      title={title}
      sections={[{options, center: true}]}
      columnCount={isPhone ? 2 : undefined}
      buttonWidth={isPhone ? undefined : 140}
      onClose={props.onClose}
      popupProps={{
        ...(isBigScreen && {width: 1100}),
        actions: popupReversedActions,
        positiveLabel: t('common.ok'),
        negativeLabel: t('common.cancel'),
        onPositive: () => props.onConfirm(authority, selected),
      }}
    >
      <View style={styles.information}>
        {renderText(getPCRatingDescriptionTranslation(t, authority, selected), isPhone ? 4 : 3)}
        <View style={styles.lists}>
          {Object.entries(lists).map(([kind, names]) => (
            <View key={kind} style={styles.list} testID={`ratings_${kind}`}>
              <ZelvoText textType={TextType.SettingsLabel} style={styles.text}>
                {t(`settings.parentalControl.ratingsPopup.${kind}`)}
              </ZelvoText>
              {renderText(names.join(', '), 2)}
            </View>
          ))}
        </View>
      </View>
    </SelectionPopup>
  );
}
