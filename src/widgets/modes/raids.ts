import { helpButton, plaque, redDot, veil } from '../../core/ui/style';
import { button } from '../../engine/kit';
import { bundle, part } from '../../engine/skin';
import { HdAddTimeRender } from '../HdAddTimeRender';

/**
 * The upper part of a window where players rob each other: a button for the rules, one for the log (with the picture
 * `log`), the level, the way to the next level, and a bonus period.
 */
export const raidHead = (log: string) =>
  bundle(
    helpButton('ruleBtn', { x: 18, y: 110, width: 56, height: 56 }),
    button('recordBtn', { kind: 'plain', up: log, x: 82, y: 108 }, redDot()),
    plaque('lb', { x: 200, y: 104, width: 240 }),
    veil('lb1', { y: 152, width: 360 }),
    veil('addLb', { ground: 'addGround', y: 188, width: 460 }),
    part(HdAddTimeRender)('renrder', { x: 524, y: 100, visible: false }),
  );
