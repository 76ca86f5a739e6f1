/*
 * Checks on prepared accounts that raising the team makes it stronger and that the texts about it
 * are true. Most tests first bring goods to the client, and those about a defeat then call `lose`.
 * After `raise` or `raiseTeam` they compare pieces, counts or power with what was announced.
 * `missing` gives the gap to the next victory, so it has to be read both before and after the
 * growth.
 */
import { expect, test } from 'vitest';
import { monsters, sideOf } from '../../../server/battle/sides';
import { grant } from '../../../server/core/goods';
import { learnFromDefeat, lessonOf, worthOf } from '../../../server/mainscene/lostStage';
import { pieceOf } from '../../../server/player/pieces';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { AutoUtil } from '../../core/util/AutoUtil';
import { beastsToFeed } from '../../growth/beasts/beastChoices';
import { ChoiceCard } from '../../widgets/dialogs/ChoicePanel';
import { EquipData } from '../equip/EquipData';
import { RoleData } from '../RoleData';
import { starChoices } from './heroChoices';
import { raise } from './raise';
import { heroSteps } from './steps';
import { TeamUpPanel } from './TeamUpPanel';
import { raiseTeam } from './teamUp';

test('raising the team puts better pieces on the heroes who want them', async () => {
  const game = await play({ account: 'day7' });
  grant(game.player, '[equip:60511:1];[equip:60521:1]');
  await game.pass(500);
  // Read before `raise`, because a piece that is worn is no longer a better one. The size is
  // checked since the last expectation would also hold for an empty set.
  const wanted = new Set(RoleData.instance.onRearHeroList.flatMap(({ id }) => EquipData.instance.getBetterEquips(id)));
  expect(wanted.size).toBe(2);
  raise();
  await game.pass(1000);
  expect([...wanted].map((id) => pieceOf(game.player, id).belongPid)).not.toContain(0);
});

/** Makes the player lose to foes who are half as strong again. */
function lose({ player }: Game): void {
  const { instance: role } = RoleData;
  // The foes are those of the battle that awaits the player, so there has to be one.
  const foes = monsters(role.nowBattleVo!.monster_id, { size: 1.5 });
  learnFromDefeat(player, { side: sideOf(player), worth: worthOf(player), daring: 1 }, foes, role.power * 1.5);
  // Copies the lesson straight into the client's data, so that `missing` counts with it at once.
  Object.assign(role, lessonOf(player));
}

const missing = () => RoleData.instance.enough - RoleData.instance.power;

test('after a defeat, scarce goods go to the hero whom they bring nearest to victory, and the report says so', async () => {
  const game = await play({ account: 'day30' });
  game.ask('GUAJI_RWLQ');
  game.player.world.sendTold();
  await game.pass(600);
  lose(game);
  const lacked = missing();
  // The choices are only read here, so the callback does nothing. They have to be read before
  // `raiseTeam` spends the stones.
  const [needed] = starChoices(() => {}).toSorted((a, b) => b.nearer - a.nearer);
  raiseTeam();
  await game.pass(600);
  const nearer = lacked - missing();
  // The stones are only a part of the growth, so the gap has to close by more than they bring
  // alone.
  expect(nearer).toBeGreaterThan(needed.nearer);
  const left = AutoUtil.getNumberStr1(missing());
  expect(game.texts()).toContain(missing() > 0 ? `最缺的补上了，还差${left}战力` : '差的补上了，这回能赢！');
  const { steps, gain } = TeamUpPanel.instance;
  expect(steps.text).toContain(`升星石给了${needed.name}`);
  // The gap closes by the gain, and by the power that the fight needs less now.
  expect(gain.text).toMatch(/^\+\d+，补上最缺的又抵[\d.]+万$/);
});

test.each([
  ['day14', 'an evening’s goods', true],
  ['day30', 'an evening’s goods', true],
  ['day30', 'a handful of pills', false],
])(
  'after a defeat, the growth offered to %s with %s closes the gap by as much as it says',
  async (account, _, isRich) => {
    const game = await play({ account });
    if (isRich) game.ask('GUAJI_RWLQ');
    else {
      // Feeds the beasts, so that the next questions are about heroes.
      for (const { beast } of beastsToFeed()) {
        raise({ beast });
        await game.pass(600);
      }
      grant(game.player, some({ trainingPill: 40 }));
    }
    game.player.world.sendTold();
    await game.pass(600);
    lose(game);
    const lacked = missing();
    // The promise is read before the growth, which changes the steps that are offered.
    const { gain } = heroSteps()[0];
    raiseTeam();
    await game.pass(600);
    const [card] = game.findAll(ChoiceCard);
    // Without a card there was no question, and the team has grown already.
    if (card) await game.tap(card);
    await game.pass(600);
    // The ratio may be off by less than 0.05: for a promise of 10000, the gap has to close by
    // about 9500 to 10500.
    expect((lacked - missing()) / gain!).toBeCloseTo(1, 1);
  },
);

test('on the second morning the player chooses who is trained, and that hero gets all the pills', async () => {
  const game = await play({ account: 'day2' });
  game.ask('GUAJI_RWLQ');
  game.player.world.sendTold();
  await game.pass(600);
  const trained = () => RoleData.instance.onRearHeroList.map(({ atkLtCnt }) => atkLtCnt);
  const before = trained();
  raiseTeam();
  await game.pass(600);
  const cards = game.findAll(ChoiceCard);
  expect(new Set(cards.map(({ data }) => data.use)).size).toBe(cards.length);
  // Takes the second card, because the first one shows the hero who gains most. Pills that went to
  // the best hero regardless of the choice would be noticed.
  await game.tap(cards[1]);
  await game.pass(600);
  // Compares the counts place by place, and exactly one hero may have grown.
  expect(trained().filter((count, k) => count > before[k])).toHaveLength(1);
  expect(TeamUpPanel.instance.steps.text).toContain(`培养丹给了${cards[1].data.name}`);
  // The panel stands in the middle at any height, and a tap anywhere closes it.
  await game.pass(1000);
  const { panel, height } = TeamUpPanel.instance;
  expect(panel.y + panel.height / 2).toBeCloseTo(height / 2, 0);
  await game.tap(panel);
  expect(TeamUpPanel.instance.parent).toBeNull();
  // The remaining pills are too few for a question.
  raiseTeam();
  await game.pass(600);
  expect(game.texts()).not.toContain('培养丹给谁？');
});
