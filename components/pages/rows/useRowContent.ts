import {useMemo} from 'react';
import type {DataEvents} from '@/components/kit/data/MetaEvent';
import {useMetaEventsEmitter} from '@/components/kit/data/useMetaEventsEmitter';
import type {ContentQueryFlags} from '@/foundation/domain';
import type {Component, ComponentDataSource} from '@/mw/cms/model/Component';
import {getFirstFilter} from '../data/componentKinds';
import {createContentFetcherFactory} from '../data/createContentFetcherFactory';
import {useDefaultVisibilityLimits} from '../data/showAll';

/** What a row does about changes elsewhere: the props of its swimlane. */
export const useDefaultMediaSwimlaneMetaEvents = (dataSource: ComponentDataSource): DataEvents => {
  const emitter = useMetaEventsEmitter();
  return useMemo(() => emitter.getDataEventsForFilter(getFirstFilter({dataSource})), [emitter, dataSource]);
};

/** The data props of a big-screen row of media. */
export const useMediaRowContent = (component: Component, contentQueryFlags?: ContentQueryFlags) => {
  const rules = useDefaultVisibilityLimits(component);
  const dataFetcherFactory = useMemo(
    () => createContentFetcherFactory(component, rules, contentQueryFlags),
    [component, rules, contentQueryFlags],
  );
  return {dataFetcherFactory, ...useDefaultMediaSwimlaneMetaEvents(component.dataSource)};
};
