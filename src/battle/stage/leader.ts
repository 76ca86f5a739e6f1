import { EffectUtil } from '../../core/anim/EffectUtil';
import type { Component } from '../../engine/component';
import { ease, tween } from '../../engine/tween';
import { WarData } from '../WarData';
import type { FighterVo } from '../WarReportVo';
import { stagger } from './impact';
import type { WarUnit } from './WarUnit';

// The leader of the foes is larger than they are, dives into the fight from above, and staggers before he falls.

/** The leader is drawn `high` pixels tall, but at `least` to `most` times the usual size. */
const SIZE = { high: 215, least: 1.1, most: 1.6 };
/** Pixels beside the leader's place at which the dive from above begins. */
const START_ASIDE = 150;
/** Pixels above that place at which the dive begins. */
const START_ABOVE = 560;
/** Milliseconds that the dive takes. */
const DIVE_TIME = 330;
/** Milliseconds that a fallen leader staggers. */
const STAGGER_TIME = 480;
/** Pixels that the leader staggers ahead. */
const STAGGER_WAY = 110;
/** Milliseconds from then until the leader is on the ground. */
const DOWN_TIME = 400;
/** Milliseconds that the leader's whole fall takes. */
export const LEADER_FALL_TIME = STAGGER_TIME + 900;
/** Places of dust around the feet of a leader who lands or falls, in pixels. */
const DUST = [-64, 0, 64];

/** Whether this fighter leads the foes: the boss, unless players fight each other. */
export const leadsFoes = ({ camp, fid }: FighterVo): boolean =>
  !WarData.instance.isPvp && camp === 1 && WarData.instance.bossVo?.fid === fid;

/** How many times the leader is as large as others. */
export const leaderSize = ({ pic_size }: FighterVo): number =>
  Math.min(SIZE.most, Math.max(SIZE.least, SIZE.high / pic_size));

/** Lets the leader dive in from above and roar. */
export function land(leader: WarUnit, done: () => void): void {
  leader.visible = true;
  leader.play('paobu');
  leader.pivot.set(-START_ASIDE, START_ABOVE);
  tween(leader.pivot)
    .to({ x: 0, y: 0 }, DIVE_TIME, ease.quadIn)
    .call(() => {
      raiseDust(leader);
      leader.play('shifa');
      done();
    });
}

/** Lets the leader stagger, and then fall heavily. `done` runs when he is on the ground. */
export function collapse(leader: WarUnit, done: () => void): void {
  leader.hold(STAGGER_TIME);
  // The leader falls on his back, which needs the room of a step. So he staggers ahead first, and then lies where he
  // stood.
  tween<WarUnit>(leader).to(
    { x: leader.x + (leader.facesLeft ? -STAGGER_WAY : STAGGER_WAY) },
    STAGGER_TIME + DOWN_TIME / 2,
    ease.quadOut,
  );
  stagger(leader.mc!, STAGGER_TIME)
    .wait(DOWN_TIME)
    .call(() => {
      raiseDust(leader);
      done();
    });
}

function raiseDust({ x, y, parent }: WarUnit): void {
  for (const aside of DUST) {
    EffectUtil.showEft('out', x + aside, y + 6, { parent: parent as Component, scaleX: 1.6, scaleY: 1.6 });
  }
}
