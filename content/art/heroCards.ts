/*
 * Draws the recruitment cards as SVG bodies and gathers them under their resource keys. One frame
 * function serves face, back and rim, which differ in fill and in what they lay on top. Colours
 * come by id, such as url(#rim5) for grade 5, so the gradients must be defined wherever the bodies
 * are placed.
 */
import type { Picture } from '../../tools/pack/sheet';
import { grades, icon, text } from './materials';

// The cards that recruitment deals: face, back and the rim that glows, by grade.

const SIZE = { width: 136, height: 230 };

/**
 * The stroke is centred on the edge of the rectangle, so the frame reaches from 1 to 135 in a
 * width of 136 and isn't cut off. The body follows the rectangle and therefore covers it.
 */
const card = (fill: string, rim: string, body = ''): Picture => ({
  ...SIZE,
  body: `<rect x="4" y="4" width="128" height="222" rx="15" fill="${fill}" stroke="${rim}" stroke-width="6"/>${body}`,
});

/** Light behind the hero, and a plate for the name. */
const face = (grade: string): Picture =>
  card(
    `url(#grade${grade})`,
    `url(#rim${grade})`,
    `<g fill="#fff" opacity=".13">${[-60, -36, -12, 12, 36, 60].map((angle) => `<path transform="rotate(${angle} 68 190)" d="M68 190 58 14H78Z"/>`).join('')}</g>` +
      `<path d="M7 192H129V212Q129 223 118 223H18Q7 223 7 212Z" fill="#1d0f0a" opacity=".72"/><path d="M7 192H129" stroke="url(#rim${grade})" stroke-width="3"/>`,
  );

/**
 * The diamond and the sign share the middle 68, 115: the sign is 50 wide and starts at 43, 90.
 * Move both together.
 */
const back = (grade: string): Picture =>
  card(
    'url(#lacquer)',
    `url(#rim${grade})`,
    `<rect x="14" y="14" width="108" height="202" rx="8" fill="none" stroke="url(#gold)" stroke-width="2.5"/>` +
      `<path d="M20 20 40 40M116 20 96 40M20 210 40 190M116 210 96 190" stroke="url(#gold)" stroke-width="2.5"/>` +
      `<path d="M68 66 112 115 68 164 24 115Z" fill="url(#grade${grade})" stroke="url(#gold)" stroke-width="3"/>${icon('yin-yang', 43, 90, 50, 'url(#goldText)')}`,
  );

/**
 * Without a fill the middle stays clear, so only the frame and its pale outer edge show over
 * whatever lies below.
 */
const rim = (grade: string): Picture =>
  card(
    'none',
    `url(#rim${grade})`,
    '<rect x="1.5" y="1.5" width="133" height="227" rx="17" fill="none" stroke="#fffbe0" stroke-opacity=".8" stroke-width="2"/>',
  );

/** On heroes whom the player hadn't. */
const novelty: Picture = {
  width: 68,
  height: 68,
  body: `<path d="${burst(34, 32, 24, 12)}" fill="url(#main)" stroke="url(#gold)" stroke-width="4" stroke-linejoin="round"/>${text('新', 34, 45, 30, { at: 'middle', font: 'Ma Shan Zheng', fill: 'url(#goldText)' })}`,
};

/** A star with many points around a middle. */
function burst(middle: number, far: number, near: number, points: number): string {
  // Corners alternate between the far and the near reach, starting at the top and going clockwise.
  // With burst(34, 32, 24, 12) there are 24 corners, 15 degrees apart: the first is 34.0 2.0, the
  // second 40.2 10.8. The stroke of 4 adds 2, so the star just fits its 68 units.
  const corners = Array.from({ length: points * 2 }, (_, k) => {
    const [angle, reach] = [(k * Math.PI) / points, k % 2 ? near : far];
    return `${(middle + Math.sin(angle) * reach).toFixed(1)} ${(middle - Math.cos(angle) * reach).toFixed(1)}`;
  });
  return `M${corners.join('L')}Z`;
}

/**
 * Grades come from the keys of the shared table, so a grade added there gets its three cards here
 * as well.
 */
export const heroCards: Record<string, Picture> = {
  new: novelty,
  ...Object.fromEntries(
    Object.keys(grades).flatMap((grade) => [
      [`218_card_${grade}`, face(grade)],
      [`218_cardBack_${grade}`, back(grade)],
      [`218_cardFla_${grade}`, rim(grade)],
    ]),
  ),
};
