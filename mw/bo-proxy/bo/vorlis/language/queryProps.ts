import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import {propertyLists} from './propertyLists';
import {resources} from './resources';
import {Props, Resources} from './vocabulary';

const TAG = 'QueryProps';

/** Cuts each list, in place, to what the server knows of its resource. */
function filterProps<Lists extends Record<string, Record<string, string>>>(all: Lists): Lists {
  for (const [resource, lists] of Object.entries(all)) {
    for (const [name, list] of Object.entries(lists))
      lists[name] = resources.removeUnknownProperties(resource, list);
  }
  return all;
}

const build = (isNPVREnabled: boolean) =>
  filterProps(
    propertyLists({
      isNPVREnabled,
      hasPpv: resources.hasProperties(Resources.Event, Props.IsPpv),
      bookmark: resources.chooseSupportedProperty(Resources.Title, ['PersonalBookmark', 'Bookmark']),
      viewed: resources.chooseSupportedProperty(Resources.Title, [
        'IsPersonallyViewedCompletely',
        'IsViewedCompletely',
      ]),
    }),
  );

/** The property lists, so that no query names what the server lacks. */
export const queryProps = {
  /** All are empty while no description is known. */
  props: build(false),

  initialize(): void {
    if (!resources.hasResource('Coupon')) Log.warn(TAG, 'not enough data to use Coupons');
    if (!resources.hasProperties(Resources.Recording, 'ParentRecordingCount'))
      Log.warn(TAG, 'not enough data to use nPvr');
    queryProps.props = build(mw.configuration.isNPVREnabled);
  },
};
