/*
 * Shows the genres of the given metadata, joined into a single item, as a MetadataView row in
 * small callout text; without metadata or genres the row is still rendered, but empty.
 */
import {memo} from 'react';
import {TextType} from '@/components/kit/text';
import {formatGenres} from '@/foundation/core/functions/collections';
import type {Metadata} from '@/foundation/domain/metadata';
import {MetadataView} from './MetadataView';

export const ChromecastRemoteMetadataView = memo(function ChromecastRemoteMetadataView({
  metadata,
}: {
  metadata: Metadata | undefined;
}) {
  const items = metadata?.genres ? [formatGenres(metadata.genres)] : [];
  return <MetadataView items={items} textType={TextType.CalloutSmall} />;
});
ChromecastRemoteMetadataView.displayName = 'ChromecastRemoteMetadataView';
