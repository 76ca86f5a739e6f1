import { banner, events, medal } from '../banners/banner';
import { beasts, hallEvents } from '../banners/halls';
import { document } from '../brush/document';
import { at } from '../brush/place';
import { ground, windowSheet } from '../make';
import { wishingMeadow } from '../places/meadow';

// Each event has a banner, asked for as "banner_eggs_png", and a medal for its tab, "medals_json.eggs". The client writes
// the line and the time on a banner. Halls of the same kind have banners of their own: "banner_hall41_png".

const SIZE: [number, number] = [640, 300];

const banners = Object.entries({ ...events, ...hallEvents }).map(([name, event]) =>
  ground(`banner_${name}_png`, document(...SIZE, banner(event, true)), { size: SIZE }),
);

const medals = (events: Record<string, Parameters<typeof medal>[0]>) =>
  Object.fromEntries(
    Object.entries(events).map(([name, event]) => [name, { width: 84, height: 84, body: at(42, 40, medal(event)) }]),
  );

export default [
  ...banners,
  ground('wishing_jpg', wishingMeadow),
  windowSheet('medals', medals(events), 'events'),
  windowSheet('beastMedals', medals(beasts)),
];
