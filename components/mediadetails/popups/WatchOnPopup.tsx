/*
 * Offers a title's sources as a grid of buttons and reports the choice through onPress. It neither
 * opens a link nor closes itself after a choice; both are left to the caller. Without a title the
 * popup has no buttons.
 */
import {useTranslation} from 'react-i18next';
import {Popup} from '@/components/kit/popups';
import {ButtonsRow} from '@/components/kit/selectors/ButtonsRow';
import {isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ContentObject} from '@/mw/model/media/ContentObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {brandBuildConfig} from '@/packages/brand/current';
import {getPartnerContents, hasOwnContent} from '../actions/titleContents';

const grid = isTablet ? {columns: 3, buttonWidth: 200} : {columns: 1, buttonWidth: 250};

interface Props {
  title: TitleObject | undefined;
  visible: boolean;
  onClose: () => void;
  /** Without a content: in this application. */
  onPress: (title: TitleObject, content?: ContentObject) => void;
}

/** The choice between this application and those of the partners that offer the title. */
export function WatchOnPopup({title, visible, onClose, onPress}: Props) {
  const {t} = useTranslation();
  const appName = brandBuildConfig.name.mobile;
  // Own content gives at most one button, and it comes first. A title with own content and two
  // partners thus gets three buttons: one row on a tablet, three rows elsewhere.
  const getButtons = (shown: TitleObject) => [
    ...(hasOwnContent(shown)
      ? [{text: t('deepLinking.watchOnCurrentApp', {appName}), onPress: () => onPress(shown)}]
      : []),
    ...getPartnerContents(shown).map(({content, link}) => ({
      text: link.provider,
      // The content tells the caller which partner was chosen.
      onPress: () => onPress(shown, content),
    })),
  ];
  return (
    <Popup visible={visible} title={t('deepLinking.watchOn')} actions={[]} onClose={onClose}>
      <ButtonsRow
        {...grid}
        centerFirstRow
        data={title ? getButtons(title) : []}
        xMargin={dimensions.margins.xxLarge}
        yMargin={dimensions.margins.large}
      />
    </Popup>
  );
}
