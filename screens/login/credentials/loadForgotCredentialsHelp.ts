/*
 * Reads the operator's login page from the CMS and takes the first content component of the group
 * titled "forgot-credentials". Without a slug, group or component the result is undefined; a
 * failed request rejects and is left to the caller.
 */
import {ComponentDataSourceType, ComponentType} from '@/mw/cms/model/Component';
import {LinkType} from '@/mw/cms/model/CMSLink';
import {mw} from '@/mw/mw';

/** What the operator tells those who have forgotten their name or password. */
export interface ForgotCredentialsHelp {
  title: string;
  message: string;
  link: string;
}

/**
 * Only the tags go: the text between them stays, and entities are not decoded.
 */
const removeHTMLTags = (text: string) => text.replaceAll(/<[^>]+>/g, '');

export async function loadForgotCredentialsHelp(): Promise<ForgotCredentialsHelp | undefined> {
  const slug = mw.configuration.loginSlug;
  if (!slug) return undefined;
  const page = await mw.cms.getPage({type: LinkType.PAGE, slug});
  const component = page.componentGroup
    .find(({title}) => title === 'forgot-credentials')
    ?.components.find(({type}) => type === ComponentType.Content);
  if (component?.dataSource.type !== ComponentDataSourceType.Content) return undefined;
  const {data, extraData} = component.dataSource;
  return {title: component.title, message: removeHTMLTags(data ?? ''), link: extraData ?? ''};
}
