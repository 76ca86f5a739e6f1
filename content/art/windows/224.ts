/*
 * Makes round buttons and a wide banner for the friends window. The buttons share one size, so
 * each is described by just an icon and a kind of medal. The banner is layered from the hills
 * forward to the people and hearts.
 */
import { person } from '../banners/cast';
import { hills } from '../banners/outdoors';
import { hours } from '../brush/hours';
import { pink, red } from '../brush/materials';
import { at, over } from '../brush/place';
import { medal } from '../kit/buttons';
import { single, windowSheet } from '../make';
import { tree } from '../plants/trees';
import { heart } from '../things/lights';

// Pictures of friends: three of them under blossoms, and buttons for them.

const sign = (icon: string, kind: Parameters<typeof medal>[2]) => ({
  width: 60,
  height: 60,
  body: medal(60, icon, kind),
});

/**
 * Gifts and energy each have three buttons with the same icon, told apart by kind alone: claim,
 * second and off. The banner's drawing is lifted by 40, so people placed at y 246 land at 206 in a
 * picture 220 high. The third is flipped to face the others.
 */
export default [
  windowSheet('224', {
    take: sign('present', 'claim'),
    send: sign('present', 'second'),
    done: sign('present', 'off'),
    takeEnergy: sign('bowl-of-rice', 'claim'),
    sendEnergy: sign('bowl-of-rice', 'second'),
    doneEnergy: sign('bowl-of-rice', 'off'),
    talk: sign('chat-bubble', 'second'),
    more: sign('three-friends', 'lacquer'),
  }),
  single(
    '224_bg_jpg',
    {
      width: 640,
      height: 220,
      body: at(
        0,
        -40,
        over(
          hills(hours.morning),
          at(70, 236, tree('#f6b0c4'), 2),
          at(576, 236, tree('#f6b0c4'), 2),
          person('hero1030', 214, 246, 0.56, { pose: 'hail', glad: true }),
          person('nanzhujue', 324, 250, 0.56, { pose: 'cheer', glad: true }),
          person('hero1007', 432, 246, 0.56, { pose: 'hail', glad: true, flip: true }),
          at(270, 104, heart(pink), 0.4),
          at(384, 96, heart(red), 0.34),
        ),
      ),
    },
    ['224'],
  ),
];
