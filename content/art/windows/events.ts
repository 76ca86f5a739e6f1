import { banner, events, medal } from '../banners/banner';
import { document } from '../brush/document';
import { at } from '../brush/place';
import { ground, windowSheet } from '../make';

// Each event has a banner, asked for as "banner_eggs_png", and a medal for its tab, "medals_json.eggs". The client writes
// the line and the time on a banner.

const SIZE: [number, number] = [640, 300];

const banners = Object.entries(events).map(([name, event]) =>
  ground(`banner_${name}_png`, document(...SIZE, banner(event, true)), { size: SIZE }),
);

const medals = Object.fromEntries(
  Object.entries(events).map(([name, event]) => [name, { width: 84, height: 84, body: at(42, 40, medal(event)) }]),
);

export default [...banners, windowSheet('medals', medals, 'events')];
