/*
 * Opens partner links and, where a title has several sources, lets the viewer choose between them.
 * A choice either opens the partner's link or calls the playHere given with the title; a link that
 * fails leads to the error popup. The choice is drawn on mobile only.
 */
import {useState} from 'react';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import type {ContentObject} from '@/mw/model/media/ContentObject';
import type {ExternalLink} from '@/mw/model/media/ExternalContentObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {getExternalLink} from '../actions/titleContents';
import {openExternalLink} from './openExternalLink';
import {useDeeplinkingErrorPopup} from './useDeeplinkingErrorPopup';
import {WatchOnPopup} from './WatchOnPopup';

type PlayHere = (title: TitleObject) => void;

/** Leads to the applications of partners; whoever uses it must draw `renderDeepLinkingModal`. */
export function useDeepLinking() {
  const [choice, setChoice] = useState<{title: TitleObject; playHere: PlayHere} | undefined>(undefined);
  const [link, setLink] = useState<ExternalLink | undefined>(undefined);
  const {showDeeplinkingErrorPopup, renderDeeplinkingErrorPopup} = useDeeplinkingErrorPopup(link);

  const openDeepLink = useFunction((externalLink: ExternalLink) => {
    // Kept before opening, so that the error popup can name the application if the attempt fails.
    setLink(externalLink);
    // openExternalLink is async, so a link that it refuses to hand over also arrives here as a
    // rejection and shows the same popup.
    openExternalLink(externalLink.url).catch((error: unknown) => {
      showDeeplinkingErrorPopup();
      Log.error('DeepLinking', 'Failed to open the link', error);
    });
  });

  const choose = (title: TitleObject, content?: ContentObject) => {
    // Closes the popup, but choice keeps its value in this closure, so playHere can still be
    // called below.
    setChoice(undefined);
    const chosen = content && getExternalLink(content);
    // A content without an external link is played here, just like no content at all.
    if (chosen) openDeepLink(chosen);
    else choice?.playHere(title);
  };

  return {
    openDeepLink,
    showDeepLinkingModal: useFunction((title: TitleObject, playHere: PlayHere) =>
      setChoice({title, playHere}),
    ),
    renderDeepLinkingModal: () => (
      <>
        {isMobile && choice && (
          <WatchOnPopup visible title={choice.title} onClose={() => setChoice(undefined)} onPress={choose} />
        )}
        {renderDeeplinkingErrorPopup()}
      </>
    ),
  };
}
