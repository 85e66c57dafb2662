import {useScreenData} from '@/components/kit/data/useScreenData';
import {DateUtils} from '@/foundation/core/dates';

/** The text of a CMS page; empty until it has been read, and where there is none. */
export function useUXMTextPageMessage(load: () => Promise<string | null>) {
  const {data, isLoading} = useScreenData(load, [], {maxAge: DateUtils.msInDay});
  return {message: data ?? '', loading: isLoading};
}
