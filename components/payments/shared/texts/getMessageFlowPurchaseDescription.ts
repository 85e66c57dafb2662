/*
 * Reads the text for customers who have to be sent elsewhere to buy from a CMS page named in the
 * configuration. A missing slug, a page without fitting content and a failed request all end in
 * the caller's default text, so the promise does not reject for a CMS failure.
 */
import {Log} from '@/foundation/core/log';
import {LinkType} from '@/mw/cms/model/CMSLink';
import {ComponentDataSourceType, ComponentType} from '@/mw/cms/model/Component';
import {mw} from '@/mw/mw';

const TAG = 'PaymentUtils';

/** What the operator tells those who cannot buy on this device. */
export async function getMessageFlowPurchaseDescription(defaultText?: string): Promise<string | undefined> {
  Log.debug(TAG, 'getPurchaseMessage');
  const slug = mw.configuration.purchaseMessageSlug;
  if (!slug) return defaultText;
  try {
    const page = await mw.cms.getPage({type: LinkType.PAGE, slug});
    Log.debug(TAG, `getPage with slug: ${slug}`, page);
    // Only the first group whose title is not '' is searched; if it holds no content component,
    // later groups are not tried.
    const source = page.componentGroup
      .find(({title}) => title !== '')
      ?.components.find(({type}) => type === ComponentType.Content)?.dataSource;
    return source?.type === ComponentDataSourceType.Content ? source.data : defaultText;
  } catch (error) {
    Log.warn(TAG, 'promise reject:', error);
    return defaultText;
  }
}
