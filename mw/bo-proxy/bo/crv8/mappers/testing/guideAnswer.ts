/**
 * Builds made-up guide data for tests: a list of channels, each with one day cut into events of
 * equal length. The outer list makes the channels and the inner one their events, whose uids,
 * titles and times follow from the two positions alone, so equal arguments give equal answers.
 * Months count from zero in Date.UTC, so 6 is July.
 */
const day = Date.UTC(2026, 6, 9);
const dayLength = 86_400_000;

/**
 * Cuts the milliseconds off, so a time reads like 01:00:00Z; a fraction of a second is dropped,
 * not rounded.
 */
const toJsonDate = (time: number) => `${new Date(time).toISOString().slice(0, 19)}Z`;

const image = (purpose: string) => ({
  purpose,
  cdnUrl: `https://images.example/${purpose}.jpg`,
  metadata: {width: 600, height: 900, format: 'jpg'},
});

/** A day of the guide as the back office writes it, every event an episode with all its details. */
export function guideAnswer(channels: number, eventsPerChannel: number) {
  // In milliseconds: 24 events give 3,600,000 each, so event 1 runs from 01:00 to 02:00 with a
  // duration of 3600 seconds.
  const eventLength = dayLength / eventsPerChannel;
  return Array.from({length: channels}, (_, channel) => ({
    uid: `c${channel}`,
    events: Array.from({length: eventsPerChannel}, (_event, index) => ({
      uid: `c${channel}-${index}`,
      assetType: 'epg-event',
      title: `Programme ${index}`,
      stationUid: `c${channel}`,
      startTime: toJsonDate(day + index * eventLength),
      endTime: toJsonDate(day + (index + 1) * eventLength),
      duration: eventLength / 1000,
      isTimeshiftEnabled: true,
      TSTVAvailabilityEnd: toJsonDate(day + 7 * dayLength),
      live: false,
      relations: {
        'event-related-asset': [
          {
            uid: `t${channel}-${index}`,
            assetType: 'episode',
            title: `Episode ${index}`,
            number: index,
            description: 'Short text',
            longDescription: 'A much longer text about the programme',
            releaseYear: 2021,
            duration: 2880,
            language: 'en',
            taxonomyTerms: {genres: {d1: 'Drama', c2: 'Comedy'}},
            parentalRatings: [{mediaAuthority: 'A', rating: 'PG'}],
            actors: ['A B', 'C D'],
            directors: ['E F'],
            externalResources: {image: [image('vertical'), image('horizontal')]},
            relations: {'episode-season': [{uid: 's1', title: 'Season 1', number: 1}]},
          },
        ],
      },
    })),
  }));
}
