/*
 * Lists the duels of a country war under the names of both countries and the places of their
 * current fighters. The list gets its rows from CountryWarData, and each row compares its own idx
 * with the shared midIdx to tell whether its duel is past, on show or still to come. That choice
 * decides the colours, and whether a fighter has a number or a mark for winning or losing.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { powerText } from '../../core/util/AutoUtil';
import { type CountryTeamVo, CountryWarData } from '../../country/war/CountryWarData';
import { assign } from '../../engine/assign';
import { image, label, list } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { bundle, skin, skinned, View } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';

const Colors = { past: 0x606060, now: 0xfc0000, later: 0xffffff, own: 0x00c6ff };
const won = { source: '248_23', scaleX: 0.5, scaleY: 0.5 };
const lost = { source: '248_28', scaleX: 0.9, scaleY: 0.9 };

const ROW = { width: 616, height: 34 };
/** Number or mark at the edge, then the name, and the power towards the middle. */
const fighter = <K extends '0' | '1'>(k: K) => {
  const [isFoe, align] = [k === '1', k === '1' ? 'right' : 'left'] as const;
  // Mirrors the foe's half, so both sides share one set of measures. The name at x 44 with width
  // 150 goes to 616 - 44 - 150 = 422 for the foe. The powers end at 294 on the left and begin at
  // 322 on the right.
  const place = (x: number, width: number) => ({ x: isFoe ? ROW.width - x - width : x, y: 5, width });
  return bundle(
    label(`idx${k}`, { look: 'note', ...place(6, 24), align: 'center' }),
    image(`icon${k}`, { x: isFoe ? ROW.width - 34 : 2, y: 1 }),
    label(`name${k}`, { look: 'note', ...place(44, 150), align, fit: true }),
    label(`zdl${k}`, { look: 'note', ...place(204, 90), align: 'right', fit: true }),
  );
};

const CountryWarFightRenderSkin = skin(
  'CountryWarFightRenderSkin',
  { ...ROW, touchEnabled: false, touchChildren: false },
  image('bg', { source: 'kit_json.paperInner', x: 0, y: 0, width: ROW.width, height: ROW.height }),
  fighter('0'),
  fighter('1'),
);

/** A duel: both fighters, and the winner. */
export class CountryWarFightRender extends skinned(ListRenderer<CountryTeamVo>, CountryWarFightRenderSkin) {
  protected refresh(): void {
    const { idx } = this.data;
    const { midIdx } = CountryWarData.instance;
    // With midIdx 5, row 3 is past, row 5 is on show and row 6 comes later.
    const color = idx < midIdx ? Colors.past : idx > midIdx ? Colors.later : Colors.now;
    this.bg.visible = idx === midIdx;
    this.showFighter('0', color);
    this.showFighter('1', color);
  }

  /**
   * Fills one half of the row. All visibility is set before the early return, so a half without a
   * known role doesn't keep the parts of an earlier duel.
   */
  private showFighter(k: '0' | '1', color: number): void {
    const { idx, winPid, ...duel } = this.data;
    const pid = (k === '0' ? duel.atk : duel.def)?.pid;
    const role = pid === undefined ? undefined : CountryWarData.instance.getRole(pid);
    const [number, icon, name, power] = [this[`idx${k}`], this[`icon${k}`], this[`name${k}`], this[`zdl${k}`]];
    const { midIdx } = CountryWarData.instance;
    const [isPast, isNow] = [idx < midIdx, idx === midIdx];
    // The number needs only a pid, so it appears even if the role isn't known. Once the duel is
    // past, the mark takes its place at the edge, and that needs the role.
    number.visible = pid !== undefined && !isPast;
    icon.visible = !!role && isPast;
    name.visible = power.visible = !!role;
    number.text = idx;
    for (const part of [number, name, power]) assign(part, { look: isNow ? 'noteOnPaper' : 'note', color });
    if (!role) return;
    // Ids can be numbers or strings, so they are compared as text. In duels that aren't past a
    // mark is set as well, but it stays hidden.
    assign(icon, String(pid) === String(winPid) ? won : lost);
    name.text = role.name;
    power.text = powerText(role.fighting ?? 0);
    // This must follow the loop above, which gives the name the colour of the row.
    if (String(pid) === String(RoleData.instance.pid)) name.color = Colors.own;
  }
}

const CountryWarFightListSkin = skin(
  'CountryWarFightListSkin',
  { width: 640, height: 220, touchChildren: false },
  image({ source: '3_json.board', width: 640, height: 220 }),
  label('name0', { look: 'count', x: 24, y: 14, width: 84, fit: true }),
  label('attackersPlace', { look: 'count', x: 112, y: 14, width: 90 }),
  label('defendersPlace', { look: 'count', x: 438, y: 14, width: 90, align: 'right' }),
  label('name1', { look: 'count', x: 532, y: 14, width: 84, align: 'right', fit: true }),
  list('list', { x: 12, y: 42, layout: column({ vgap: 0 }), itemRenderer: () => CountryWarFightRender }),
);

/** The duels around the one on show, and how many of its fighters each country has already sent. */
export class CountryWarFightList extends skinned(View, CountryWarFightListSkin) {
  show(): void {
    const war = CountryWarData.instance;
    this.list.dataProvider = war.report5;
    const team = war.getTeam(war.teamId);
    // Attacker first, then defender; the index later picks name0 or name1. A country that can't be
    // found gives a falsy entry, and its label keeps the text it had.
    const countries = [team?.atkCountryId, team?.defCountryId].map((id) => id !== undefined && war.getCountryById(id));
    for (const [k, country] of countries.entries())
      if (country) this[k ? 'name1' : 'name0'].text = getLanguage(1006504 /* {0}服 {1} */, country.id, country.name);
    const duel = war.getNowTeamInfo();
    // Without a current duel both places stay as they were.
    if (!duel) return;
    this.attackersPlace.text = placeIn(war.atkIds, duel.atk?.pid);
    this.defendersPlace.text = placeIn(war.defIds, duel.def?.pid);
  }
}

/**
 * The place counts from one: the third of twelve ids gives "3/12". An id that isn't in the list,
 * or a missing fighter, gives "0/12", because findIndex returns -1.
 */
const placeIn = (ids: (string | number)[], pid: string | number | undefined): string =>
  `${ids.findIndex((id) => String(id) === String(pid)) + 1}/${ids.length}`;
