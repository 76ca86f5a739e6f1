import { appendFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { type Game, play } from '../../test/game';
import { features } from '../core/feature';
import type { GrowthStep } from '../core/hooks';
import { UIManager } from '../core/ui/UIManager';
import type { Component } from '../engine/component';
import { walk } from '../engine/sight';
import { Stage } from '../engine/stage';
import { BaoWuChooseRender } from '../growth/treasures/BaoWuChoosePanel';
import { RoleData } from '../player/RoleData';
import { bestStep } from './bestStep';
import { follow } from './visit';

const log = (...x: unknown[]) => appendFileSync('/tmp/advice/out', x.join(' ') + '\n');
const steps = (): GrowthStep[] =>
  features()
    .flatMap((one) => one.steps?.() ?? [])
    .filter(({ gain = 0 }) => gain > 0);

const ring = () => [...walk(Stage.instance)].find(({ label }) => label === 'pointer')?.parent as Component | undefined;

/** Follows a step, and taps the button that shines there until it is done. */
async function take(game: Game, { says, way }: GrowthStep): Promise<number> {
  const before = RoleData.instance.power;
  follow(way);
  await game.pass(2000);
  const button = ring();
  if (!button) throw new Error(`no button shines for ${says}; ${game.texts()}`);
  for (let taps = 0; taps < 400 && steps().some((step) => step.says === says); taps++) {
    await game.tap(button);
    if (says.endsWith('宝物')) {
      const rows = game.findAll(BaoWuChooseRender).filter(({ btn, data }) => btn.visible && !data.belongPid);
      await game.tap(rows.sort((a, b) => b.data.getZdl() - a.data.getZdl())[0].btn);
    }
    if (says.endsWith('升星')) await game.pass(3000);
  }
  UIManager.instance.defList();
  UIManager.instance.hideAll();
  await game.pass(500);
  return RoleData.instance.power - before;
}

test.each(['day2', 'day7', 'day14', 'veteran'])(
  'probe %s',
  async (account) => {
    const game = await play({ account });
    await game.pass(2000);
    const t = performance.now();
    for (let k = 0; k < 20; k++) bestStep();
    log('ms', (performance.now() - t) / 20);
    for (const one of features()) {
      if (!one.steps) continue;
      one.steps();
      const t = performance.now();
      for (let k = 0; k < 20; k++) one.steps();
      log(
        (performance.now() - t) / 20,
        one.steps.name,
        one
          .steps()
          .map(({ says, gain }) => `${says} ${gain}`)
          .join(', '),
      );
    }
    const done = new Set<string>();
    for (const step of steps()) {
      const kind = step.says.replace(/[^读兽书换命星戴宝物觉醒飞升上阵级突破培养精炼强化宝玉激活唤装备全队提]/g, '');
      if (done.has(kind) || step.says === '1009000') continue;
      done.add(kind);
      const now = steps().find(({ says }) => says === step.says);
      if (!now) continue;
      try {
        log(step.says, now.gain, await take(game, now), game.toasts().join());
      } catch (error) {
        log(step.says, String(error).slice(0, 600));
      }
    }
    expect(1).toBe(1);
  },
  300_000,
);
