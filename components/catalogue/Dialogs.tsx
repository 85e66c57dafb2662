/*
 * Lets a viewer open sample dialogs one at a time. The dialogs list drives the buttons, the Dialog
 * type and the ShownDialog instances. Dialogs holds the name of the open one; a button sets it,
 * onClose clears it, and each instance learns through visible whether it is the one. The instances
 * stay mounted while closed, so their own state outlives a closing.
 */
import {useMemo, useState, type ReactNode} from 'react';
import {View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {FocusLayer, FocusLayerManager} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {ParentalControlProvider} from '@/components/kit/parentalControl';
import {Calendar, ModalSelect} from '@/components/kit/pickers';
import {ErrorPopup, Popup, popupDefaultActions} from '@/components/kit/popups';
import {PortalHost, PortalManager} from '@/components/kit/portals';
import {RichTextPopup} from '@/components/kit/richText';
import {SelectionPopup} from '@/components/kit/selectors';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {EventSelector} from '@/components/kit/tiles';
import {Error, ErrorType} from '@/foundation/core/errors';
import {useDirection} from '@/foundation/hooks';
import {lookStyles} from './lookStyles';
import {createMedia} from './mediaSamples';
import {samples, type Samples} from './samples';

export const dialogs = [
  'popup',
  'longPopup',
  'error',
  'select',
  'selection',
  'richText',
  'calendar',
  'events',
] as const;
/**
 * Derived from the list, so a name added there fails to compile until the record in ShownDialog
 * has an entry for it.
 */
export type Dialog = (typeof dialogs)[number];

/**
 * Months count from zero: this is 10 July 2026, and the range below runs from 4 July to 20 August,
 * so the calendar spans two months with the chosen day inside.
 */
const day = new Date(2026, 6, 10);
const minDate = new Date(2026, 6, 4);
const maxDate = new Date(2026, 7, 20);
/**
 * Kept outside the component so that the error popup gets the same object on each render.
 */
const connectionError = {mwError: new Error(ErrorType.NetworkNoConnection)};

/**
 * Builds sample markup with headings, links and both kinds of list. The last repeat covers the
 * whole template, so three paragraphs with a link become six, and six tiles would give 24 list
 * items: two lists of six, twice.
 */
const getRichText = (title: string, text: string, tiles: Samples['tiles']) => {
  const items = tiles.map(tile => `<li>${tile.title}</li>`).join('');
  const paragraph = `<p><strong>${title}</strong> ${text} <a href="https://operator.example">${title}</a></p>`;
  return `<h2>${title}</h2>${paragraph.repeat(3)}<ul>${items}</ul><h4 class="ql-align-center">${title}</h4>
    <ol>${items}</ol><p>${text}</p>`.repeat(2);
};

interface DialogProps {
  dialog: Dialog;
  visible: boolean;
  onClose: () => void;
}

/**
 * Picks the element for one dialog name. It is mounted once per name, so select and selection each
 * keep a choice of their own, and picking in one does not change the other.
 */
function ShownDialog({dialog, visible, onClose}: DialogProps) {
  const styles = useStyles(lookStyles);
  const texts = samples[useDirection()];
  const {title, synopsis, tiles, row} = texts;
  const {events} = useMemo(() => createMedia(texts).programme, [texts]);
  // Starts at the second tile, so that the choice is not simply the first option; with fewer than
  // two tiles nothing is chosen.
  const [choice, setChoice] = useState(tiles[1]?.title);
  const options = tiles.map(({title: label}) => ({key: label, value: label, label}));
  const text = (
    <ZelvoText textType={TextType.DialogMessage} style={styles.text}>
      {synopsis}
    </ZelvoText>
  );
  // The whole record is built on each render, but just the returned entry is mounted. Two entries
  // don't take visible as a prop: the error popup is hidden by an undefined error, and the event
  // selector is not rendered at all while closed. The long popup repeats the synopsis once per
  // tile to have something to scroll.
  const shown: Record<Dialog, ReactNode> = {
    popup: (
      <Popup {...{visible, title, onClose}} subtitle={row} actions={popupDefaultActions}>
        {text}
      </Popup>
    ),
    longPopup: (
      <Popup {...{visible, title, onClose}} scrollable icon={IconType.ParentalControl}>
        {tiles.map(tile => (
          <View key={tile.title}>{text}</View>
        ))}
      </Popup>
    ),
    error: <ErrorPopup error={visible ? connectionError : undefined} onRetry={onClose} onClose={onClose} />,
    select: (
      <ModalSelect
        {...{visible, title: row, options, onClose}}
        value={choice}
        onChange={setChoice}
        selectedOptionIcon={IconType.Check}
      />
    ),
    selection: (
      <SelectionPopup
        {...{visible, title, onClose}}
        info={synopsis}
        sections={[
          {
            title: row,
            separator: true,
            options: tiles.slice(0, 4).map(({title: name}) => ({
              key: name,
              text: name,
              selected: name === choice,
              // Sets the choice alone, which moves the selected mark on the next render; onClose
              // is not called here.
              onPress: () => setChoice(name),
            })),
          },
          {options: tiles.slice(4).map(({title: name}) => ({text: name}))},
        ]}
      />
    ),
    events: visible && <EventSelector events={events} onClose={onClose} />,
    richText: <RichTextPopup {...{visible, title, onClose}} content={getRichText(title, synopsis, tiles)} />,
    calendar: <Calendar {...{visible, minDate, maxDate, onClose}} date={day} />,
  };
  return shown[dialog];
}

/** A screen with a button for each dialog; one may be open from the start. */
export function Dialogs({open: openAtFirst}: {open?: Dialog}) {
  const styles = useStyles(lookStyles);
  // The prop gives the first value only; changing it later neither opens nor closes a dialog. A
  // single name is held, so opening one dialog replaces another.
  const [open, setOpen] = useState(openAtFirst);
  // The portal host stands beside the page's focus layer, not inside it, yet still within the
  // focus layer manager. Moving it into the layer would make what it renders part of the page's
  // own layer.
  return (
    <PortalManager>
      <FocusLayerManager>
        <ParentalControlProvider>
          <FocusLayer style={styles.page}>
            <View style={styles.dialogs}>
              {dialogs.map(dialog => (
                <ZelvoButton key={dialog} text={dialog} onPress={() => setOpen(dialog)} />
              ))}
            </View>
            {dialogs.map(dialog => (
              <ShownDialog
                key={dialog}
                dialog={dialog}
                visible={open === dialog}
                onClose={() => setOpen(undefined)}
              />
            ))}
          </FocusLayer>
        </ParentalControlProvider>
        <PortalHost />
      </FocusLayerManager>
    </PortalManager>
  );
}
