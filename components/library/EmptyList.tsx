import {EmptyNotice} from '@/components/pages/EmptyNotice';
import {PageFailure} from '@/components/pages/PageFailure';
import type {TileListProps} from './TileListProps';

/** Tells why a list shows nothing. */
export const EmptyList = ({onRetry}: Pick<TileListProps<never>, 'onRetry'>) =>
  onRetry ? <PageFailure onRetry={onRetry} /> : <EmptyNotice />;
