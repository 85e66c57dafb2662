/*
 * Lets configuration entries be searched, changed and restored. The entries and the functions that
 * change them come from useConfigOverrides; the state here covers only the interface. Editing a
 * row stores its entry, which mounts the popup, and saving passes entry and value to override. As
 * long as some entry is pending, a notice offers to restart the application.
 */
import {Fragment, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {Separator} from '@/components/kit/images';
import {LabeledTextInput} from '@/components/kit/inputs';
import {Popup, PopupAction} from '@/components/kit/popups';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {SettingsClickableOptionContent} from '@/components/settings/SettingsClickableOptionContent';
import {isBigScreen} from '@/foundation/platform';
import {restart} from '@/mw/developer/bundleReload';
import type {ConfigEntry} from './configEntries';
import {ConfigEntryInput} from './ConfigEntryInput';
import {ConfigEntryView} from './ConfigEntryView';
import {configEntryViewMaxHeight, overrideStyles, overrideTexts as texts} from './overrideStyles';
import {useConfigOverrides} from './useConfigOverrides';

/**
 * Also filled into the placeholder, so the hint and the limit stay the same.
 */
const inputMinCharactersCount = 3;

interface EditProps {
  entry: ConfigEntry;
  onSave: (value: unknown) => void;
  onClose: () => void;
}

function EditPopup({entry, onSave, onClose}: EditProps) {
  // The entry is read at mounting only. That is enough, as closing clears the edited entry and
  // unmounts the popup. Confirming without a change saves the value shown.
  const [value, setValue] = useState(entry.value);
  // Typing '1x' for a number arrives as NaN and disables the positive button, the first in the
  // list. An empty string and false are values like others and can be saved.
  const isUsable = value !== undefined && (typeof value !== 'number' || Number.isFinite(value));
  return (
    <Popup
      visible
      actions={[PopupAction.POSITIVE, PopupAction.NEGATIVE]}
      menuHasPreferredFocus={false}
      menuButtonDisabled={[!isUsable]}
      onClose={onClose}
      onPositive={() => onSave(value)}
    >
      <ConfigEntryInput label={entry.key} initialValue={entry.value} onValueChange={setValue} />
    </Popup>
  );
}

/** Lets a tester give any entry of the configuration a value of their own. */
export function SettingsZvfdOverride() {
  const {t} = useTranslation();
  const styles = useStyles(overrideStyles);
  const {entries, override, restore} = useConfigOverrides();
  const [isExpanded, setExpanded] = useState(false);
  const [search, setSearch] = useState('');
  const [isReloading, setReloading] = useState(false);
  // Undefined means that no popup is open.
  const [edited, setEdited] = useState<ConfigEntry>();

  // The indicator comes on before the restart begins and is not taken down here. The unmountApp
  // given to restart resolves at once, so there is nothing to wait for.
  const reload = () => {
    setReloading(true);
    void restart({unmountApp: () => Promise.resolve()});
  };
  const sought = search.toLowerCase();
  // Case does not matter: 'Url' finds a key such as 'baseURL'. 'ur' is too short and lists
  // nothing, which also spares drawing every entry while the field is empty.
  const matches =
    search.length < inputMinCharactersCount
      ? []
      : entries.filter(({key}) => key.toLowerCase().includes(sought));
  const rows = matches.map(entry => (
    <Fragment key={entry.key}>
      <ConfigEntryView
        entryKey={entry.key}
        entryValue={entry.value}
        overridden={entry.overridden}
        pending={entry.pending}
        pendingValue={entry.override}
        showRestoreButton={entry.isStored}
        onRestore={() => restore(entry)}
        onEdit={() => setEdited(entry)}
      />
      <Separator horizontal />
    </Fragment>
  ));

  // On big screens the rows scroll in a list of their own, in steps of configEntryViewMaxHeight,
  // so that constant has to fit the height of a row. Elsewhere they stand directly in the
  // surrounding layout.
  return (
    <>
      <SettingsClickableOptionContent
        title={t(`${texts}.sectionTitle`)}
        buttonLabel={t(`${texts}.${isExpanded ? 'hide' : 'show'}`)}
        onPress={() => setExpanded(!isExpanded)}
      />
      {isExpanded && (
        <View style={styles.editor}>
          {entries.some(({pending}) => pending) && (
            <View style={styles.pending}>
              <ZelvoText textType={TextType.Callout} style={styles.warning}>
                {t(`${texts}.pendingChanges`)}
              </ZelvoText>
              <ZelvoButton
                theme={ZelvoButtonTheme.Destructive}
                text={t(`${texts}.reloadApp`)}
                onPress={reload}
                style={styles.reload}
              />
            </View>
          )}
          <LabeledTextInput
            testID="input_config_search"
            label={t(`${texts}.searchEntries`)}
            placeholder={t(`${texts}.inputPlaceholder`, {inputMinCharactersCount})}
            initialValue={search}
            onChangeText={setSearch}
          />
          {isBigScreen ? (
            <ScrollView style={styles.list} snapToInterval={configEntryViewMaxHeight}>
              {rows}
            </ScrollView>
          ) : (
            rows
          )}
        </View>
      )}
      {edited && (
        <EditPopup
          entry={edited}
          onSave={value => override(edited, value)}
          onClose={() => setEdited(undefined)}
        />
      )}
      <FullscreenActivityIndicator visible={isReloading} />
    </>
  );
}
