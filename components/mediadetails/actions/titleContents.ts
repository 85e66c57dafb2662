import type {ContentObject} from '@/mw/model/media/ContentObject';
import type {ExternalContentObject, ExternalLink} from '@/mw/model/media/ExternalContentObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';

export const getExternalLink = (
  content: ContentObject & Pick<ExternalContentObject, 'externalLink'>,
): ExternalLink | undefined => content.externalLink;

/** Whether the viewer may watch the title in this application. */
export const hasOwnContent = (title: TitleObject): boolean =>
  title.contents.some(content => content.isAllowed() && !getExternalLink(content));

/** The contents that the viewer may watch in the applications of partners. */
export const getPartnerContents = (title: TitleObject): {content: ContentObject; link: ExternalLink}[] =>
  title.contents.flatMap(content => {
    const link = getExternalLink(content);
    return link && content.isAllowed() ? [{content, link}] : [];
  });
