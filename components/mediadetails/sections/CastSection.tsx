import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import type {Credits} from '@/foundation/domain';
import {getMediaCredits} from '@/foundation/media';
import {isBigScreen} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {SectionView} from './SectionView';

const loadForm = async () => {
  if (mw.catalog.providesMugShots()) return (await import('./MugShotGrid')).MugShotGrid;
  return isBigScreen
    ? (await import('./CreditsViewGrosso')).CreditsViewGrosso
    : (await import('./CreditsViewPiccolo')).CreditsViewPiccolo;
};

const CreditsView = loadOnDemand<{credits: readonly Credits[]}>(loadForm);

/** Directors first. */
export function getCredits(media: MediaObject | undefined): Credits[] {
  const {directors, actors} = getMediaCredits(media);
  return [...directors, ...actors];
}

export const CastSection = ({title, credits}: {title?: string | undefined; credits: readonly Credits[]}) => (
  <SectionView title={title} focusable={isBigScreen && !mw.catalog.providesMugShots()}>
    <CreditsView credits={credits} />
  </SectionView>
);
