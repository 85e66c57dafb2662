import {expect, it} from 'vitest';
import {AdBreak} from './AdBreak';
import {VMAPMapper} from './VMAPMapper';

const companion = '<Creative><CompanionAds><Companion width="1" height="1"/></CompanionAds></Creative>';
const linear = `<Creative><Linear><Duration>00:00:16</Duration>
  <TrackingEvents><Tracking event="start">http://ads/start</Tracking></TrackingEvents></Linear></Creative>`;

it.each([
  ['whose companion stands first', '', companion + linear],
  ['that names its schema without declaring the prefix', 'xsi:noNamespaceSchemaLocation="vast.xsd"', linear],
])('reads an advert %s', async (_, attributes, creatives) => {
  const {adBreaks} = await VMAPMapper.parse(`<vmap:VMAP xmlns:vmap="http://www.iab.net/videosuite/vmap">
    <vmap:AdBreak timeOffset="start" breakType="linear"><vmap:AdSource><vmap:VASTAdData>
      <VAST version="3.0" ${attributes}><Ad id="1"><InLine><Creatives>${creatives}</Creatives></InLine></Ad></VAST>
    </vmap:VASTAdData></vmap:AdSource></vmap:AdBreak></vmap:VMAP>`);
  const [ad] = new AdBreak(0, adBreaks[0]?.adSource.ads ?? []).ads;
  expect(ad).toMatchObject({duration: 16, trackingEvents: [{type: 'start'}]});
});
