/*
 * Lets two camps of fighters strike in turn and measures how this compares with moving and drawing
 * plain sprites. The fight runs for a while first, and the sprites are copied from what is visible
 * then. Both sides share the renderer and the frame counter, which only `play` advances.
 */
import { Container, Sprite, Texture } from 'pixi.js';
import { Hits } from '../../src/battle/records';
import { lunge } from '../../src/battle/stage/impact';
import { WarEffectLayer } from '../../src/battle/stage/WarEffectLayer';
import { WarUnit } from '../../src/battle/stage/WarUnit';
import { WarData } from '../../src/battle/WarData';
import { type FighterVo, HurtVo } from '../../src/battle/WarReportVo';
import { WarType } from '../../src/config/wars';
import { filesOf } from '../../src/core/anim/MovieClip';
import { SceneManager } from '../../src/core/ui/SceneManager';
import { clock } from '../../src/engine/clock';
import { Component } from '../../src/engine/component';
import { resources } from '../../src/engine/resources';
import { compare } from './compare';
import { draw, openScreen } from './screen';

const FIGHTERS = 14;
const FRAME_COUNT = 60;
const FRAME_TIME = 16;
/** A fighter strikes in each frame whose number is a multiple of this. */
const BEAT = 12;

/**
 * Time of a frame with a full field, where one blow follows the other. It is compared with the same sprites, moved by
 * hand.
 */
export async function fightOn(): Promise<number> {
  const renderer = await openScreen();
  const effects = ['shouji', 'shouji_feng', 'jn_huo'];
  const figures = Array.from({ length: FIGHTERS }, (_, k) => `hero${1001 + k}`);
  const files = [
    ...[...figures, ...effects].flatMap(filesOf),
    ...['3_json', 'ui_json', 'font1_fnt', 'font3_fnt', 'rig_hero_json'],
  ];
  await resources.load(files);

  WarData.instance.warType = WarType.TYPE1;
  // Fights that aren't visible make no sound.
  SceneManager.instance.sceneVisible = false;
  const stage = new Component();
  const lights = new WarEffectLayer();
  const units = figures.map((pic, k) => {
    const unit = new WarUnit();
    const camp = k % 2;
    // Even k stand on the left, odd k on the right. For k = 5, x is 380 + 60 * 1 = 440 and y is
    // 500 + 50 * 2 = 600.
    stage.addChild(unit).position.set(camp ? 380 + 60 * (k % 4) : 60 + 60 * (k % 4), 500 + 50 * Math.floor(k / 2));
    unit.setData({ pic, fid: k + 1, camp, type: 1, country: 1, pic_size: 110, curHp: 100, maxHp: 100 } as FighterVo);
    return unit;
  });
  stage.addChild(lights);

  let frame = 0;
  const play = () => {
    if (frame++ % BEAT === 0) {
      // The counter has already moved on here, and `| 0` drops the fraction: in frame 12 it is 13,
      // so fighter 1 strikes fighter 8. As 7 is odd, the target stands in the other camp, also
      // after the wrap at 14.
      const [from, to] = [units[((frame / BEAT) % FIGHTERS) | 0], units[((frame / BEAT + 7) % FIGHTERS) | 0]];
      const { x, y } = to;
      from.play('gongji');
      lunge(from, { x: x - from.x, y: y - from.y });
      lights.playEffect('shouji_feng', x, y);
      const hit = new HurtVo({ fid: to.vo!.fid, releaseFid: 1, hurt: -12345, curHp: 90, type: Hits.critical });
      hit.hit_eff = effects[frame % 3 ? 0 : 2];
      to.takeHit(hit);
      lights.warHurt(hit);
    }
    clock.tick(FRAME_TIME);
  };
  // These 120 frames hold ten blows, so the fight is in full motion when the sprites are copied.
  for (let k = 0; k < 2 * FRAME_COUNT; k++) play();

  const byHand = new Container();
  const copies = spritesOf(stage).map((sprite) => {
    // The world transform includes all parents, so a copy in a flat container lands where the
    // original is.
    const { a, b, c, d, tx, ty } = sprite.worldTransform;
    const copy = new Sprite({ texture: sprite.texture, anchor: sprite.anchor });
    copy.setFromMatrix(copy.localTransform.set(a, b, c, d, tx, ty));
    return byHand.addChild(copy);
  });
  return compare(
    () => {
      play();
      draw(renderer, stage);
    },
    () => {
      // The two sides take turns and `play` adds one to `frame`, so the direction flips from round
      // to round. The copies move in each frame but don't drift away.
      const way = frame % 2 ? 1 : -1;
      for (const copy of copies) {
        copy.x += way;
        copy.rotation += 0.01 * way;
      }
      draw(renderer, byHand);
    },
    10 * FRAME_COUNT,
  );
}

/** All pictures that are visible. */
function spritesOf(root: Container): Sprite[] {
  // A hidden parent hides its children, so the whole branch is left out.
  if (!root.visible || !root.renderable) return [];
  const self = root instanceof Sprite && root.texture !== Texture.EMPTY ? [root] : [];
  return [...self, ...root.children.flatMap((child) => spritesOf(child as Container))];
}
