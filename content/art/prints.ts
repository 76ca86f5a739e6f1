/*
 * Composes four pale landscapes and exports each as a complete SVG document. A place is built by
 * `over` from layers listed from back to front: the sun, far peaks, a bank of cloud, then the land
 * and what stands on it. `print` gives all of them the same frame, muting the colours first and
 * fading the edges last.
 */
import { filters } from './brush/document';
import { oval } from './brush/ink';
import { at, type Drawing, over, quiet, spots } from './brush/place';
import { house, pagoda, tiled } from './buildings/halls';
import { harbour, tent } from './buildings/outskirts';
import { catapult, fortress, palace } from './buildings/town';
import { land } from './land/ground';
import { peak } from './land/rocks';
import { cloud, cloudBank, pillar } from './land/sky';
import { waves } from './land/water';
import { anvil, furnace } from './places/smithy';
import { tuft } from './plants/grass';
import { bush } from './plants/herbs';
import { blossom, tree, willow } from './plants/trees';
import { crane, standingCrane } from './things/animals';
import { boats } from './things/boats';
import { campfire, fence, lamp, smallCrate, smallJar } from './things/village';
import { disk } from './vista';

// Pale landscapes for the lower end of a paper that its rows don't fill.

export const PRINT: [width: number, height: number] = [594, 480];
/**
 * Layers, mask and document take their size from here. The positions inside the places are plain
 * numbers and don't follow it.
 */
const [width, height] = PRINT;
const clouds = { color: '#fffaf0', shade: '#dccfae' };
const STONE = '#a8bfb8';
const MIST = '#f4ecd6';
/**
 * Shared by the peaks of `forge` and `camp`; the pillars of `town` and `port` take the first two
 * colours directly.
 */
const HILL = { color: STONE, haze: MIST, ink: '#8fa59e' };
const BIRD = '#8a7a6a';
const roofs = tiled('#7f9a94');

/**
 * `spots` calls its function once per entry between commas, with the fields in order. So `58 56
 * 210 3` becomes a pillar at x 58 with half 56, high 210 and seed 3, and a field added to the text
 * needs a parameter at the same place. Palace and pagodas come before `land`, whose upper edge
 * then covers their feet.
 */
const town = over(
  disk(426, 128, 44, '#f4a06a'),
  spots('58 56 210 3, 178 44 160 5, 498 62 236 7, 376 40 130 8', (x, half, high, seed) =>
    at(x, 334, pillar(seed, half, high, STONE, MIST)),
  ),
  at(122, 120, cloud(4, 76, clouds)),
  at(332, 176, cloud(6, 52, clouds)),
  at(252, 92, crane(BIRD), 0.62),
  at(308, 62, crane(BIRD), 0.44),
  cloudBank(5, width, 326, 40, '#f7efd9', '#e2d5b4'),
  at(296, 376, palace, 0.92),
  at(98, 370, pagoda(30, 4, roofs), 0.9),
  at(524, 376, pagoda(26, 3, roofs), 0.9),
  land([376, 364, 368, 378], height, '#c3cf94', '#9aa870'),
  spots('178 388 #b0765a, 420 390 #6f8a94, 464 402 #b0765a, 38 402 #6f8a94', (x, y, roof) =>
    at(x, y, house(roof), 0.9),
  ),
  spots('228 406 .8, 374 402 .62, 136 420 .66', (x, y, size) => at(x, y, blossom(), size)),
  at(564, 428, willow()),
  at(78, 434, tree(), 0.9),
  oval(332, 444, 130, 20, '#a9cfd0'),
  at(410, 454, standingCrane(), 0.5),
  at(270, 448, standingCrane(), 0.36),
  spots('182 450, 484 452', (x, y) => at(x, y, lamp, 0.9)),
  spots('28 458 1.1, 228 468 .8, 524 466 1', (x, y, size) => at(x, y, bush('#a3b878'), size)),
  spots('122 466 1, 332 474 .9, 454 472 1', (x, y, size) => at(x, y, tuft('#8fa460'), size)),
);

/**
 * The first `land`, level and blue, serves as the sea; the second is the shore and comes after the
 * boats. Junks grow as they come nearer: 0.7 at y 350, 0.95 at 372 and 1.2 at 430.
 */
const port = over(
  disk(150, 120, 42, '#f4a06a'),
  spots('470 50 190 4, 556 40 130 6, 380 30 90 8', (x, half, high, seed) =>
    at(x, 330, pillar(seed, half, high, STONE, MIST)),
  ),
  at(300, 110, cloud(4, 72, clouds)),
  at(480, 76, cloud(6, 50, clouds)),
  at(226, 86, crane(BIRD), 0.5),
  at(272, 66, crane(BIRD), 0.36),
  cloudBank(5, width, 322, 34, '#f7efd9', '#e2d5b4'),
  land([330, 330, 330, 330], height, '#a9cfd0', '#8fbcc0'),
  waves(7, 340, 470, '#eaf6f0', width),
  at(330, 350, boats.junk, 0.7),
  at(452, 372, boats.junk, 0.95),
  at(262, 402, boats.raft, 0.9),
  at(540, 430, boats.junk, 1.2),
  land([372, 396, 476, 500], height, '#c3cf94', '#9aa870'),
  at(96, 386, harbour, 1),
  at(196, 434, willow(), 0.8),
  spots('40 430, 66 436', (x, y) => at(x, y, smallCrate)),
  at(96, 438, smallJar),
  at(150, 446, lamp, 0.9),
  spots('28 464 1.1, 228 470 .8', (x, y, size) => at(x, y, bush('#a3b878'), size)),
);

/**
 * The entries for the houses mix a colour with numbers, and the last field is the size: 1.2 and
 * 1.25 for the outer two, 1 for the inner ones.
 */
const forge = over(
  disk(300, 110, 40, '#f4a06a'),
  peak(4, 110, 360, 200, 230, HILL),
  peak(7, 500, 360, 190, 260, HILL),
  at(176, 150, cloud(4, 60, clouds)),
  at(236, 214, cloud(7, 44, clouds)),
  cloudBank(5, width, 330, 34, '#f7efd9', '#e2d5b4'),
  land([372, 366, 370, 376], height, '#d2c69a', '#a89a70'),
  spots('60 372 #6f8a94 1.2, 150 366 #b0765a 1, 440 366 #6f8a94 1, 540 374 #b0765a 1.25', (x, y, roof, size) =>
    at(x, y, house(roof), size),
  ),
  at(296, 404, furnace, 0.6),
  at(410, 424, anvil, 0.62),
  spots('190 430, 216 438, 500 434', (x, y) => at(x, y, smallCrate, 1.1)),
  at(246, 446, smallJar, 1.1),
  spots('112 436, 470 446', (x, y) => at(x, y, lamp, 0.95)),
  at(56, 436, tree(), 0.8),
  spots('28 466 1.1, 560 462 1', (x, y, size) => at(x, y, bush('#a3b878'), size)),
);

/**
 * The fortress stands before `land` in the list and the tents after it, so the ground covers its
 * foot but not theirs.
 */
const camp = over(
  disk(420, 116, 40, '#f4a06a'),
  peak(3, 130, 370, 210, 280, HILL),
  peak(6, 330, 370, 160, 190, HILL),
  peak(9, 520, 370, 180, 250, HILL),
  at(300, 130, cloud(4, 66, clouds)),
  at(520, 96, cloud(6, 46, clouds)),
  at(356, 74, crane(BIRD), 0.44),
  cloudBank(5, width, 336, 36, '#f7efd9', '#e2d5b4'),
  at(300, 372, fortress, 0.8),
  land([376, 368, 372, 378], height, '#c3cf94', '#9aa870'),
  spots('70 402 1.1, 170 392 .9, 440 392 .9, 530 404 1.1', (x, y, size) => at(x, y, tent, size)),
  at(300, 440, campfire, 1.3),
  at(400, 438, catapult, 0.7),
  at(120, 452, fence(110, 6)),
  spots('220 434, 500 446', (x, y) => at(x, y, smallCrate, 1.1)),
  spots('28 462 1.1, 560 464 1', (x, y, size) => at(x, y, bush('#a3b878'), size)),
  spots('200 466 1, 350 470 .9', (x, y, size) => at(x, y, tuft('#8fa460'), size)),
);

/** A landscape that fades out on all sides. */
const print = (
  place: Drawing,
) => `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><defs>${filters}
<linearGradient id="above" x2="0" y2="1"><stop stop-color="#fff" stop-opacity="0"/><stop offset=".5" stop-color="#fff"/><stop offset=".92" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>
<linearGradient id="beside"><stop/><stop offset=".09" stop-opacity="0"/><stop offset=".91" stop-opacity="0"/><stop offset="1"/></linearGradient>
<mask id="faded"><rect width="${width}" height="${height}" fill="url(#above)"/><rect width="${width}" height="${height}" fill="url(#beside)"/></mask>
<filter id="tones" color-interpolation-filters="sRGB" filterUnits="userSpaceOnUse" x="0" y="0" width="${width}" height="${height}"><feColorMatrix values=".74 .05 .02 0 .19 .05 .74 .02 0 .18 .04 .06 .7 0 .15 0 0 0 1 0"/></filter>
</defs><g mask="url(#faded)"><g filter="url(#tones)">${quiet('#7a5a40', place)}</g></g></svg>`;

/**
 * The mask shows what is white. Its first fade lets a print appear over the upper 240 units and
 * vanish from y 441.6 down; black at both sides hides the outer edges and clears within 53.5
 * units. `tones` lifts black to about 0.19, 0.18, 0.15 while white stays close to white. The ids
 * are alike in all four, which works as each is a document of its own.
 */
export const prints = { town: print(town), port: print(port), forge: print(forge), camp: print(camp) };
