/*
 * Follows game data from raw bytes to typed rows: parsing a document, loading the parts by timer,
 * and filling objects from rows. Tests put bytes into `pack`, which stands behind `resources.get`,
 * then start `GameData` and query it or a table built on it. The order matters, because a table
 * keeps what its first reading found.
 */
import { strToU8 } from 'fflate';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { clock } from '../../engine/clock';
import { resources } from '../../engine/resources';
import { forgetSingles } from '../../engine/single';
import { ConfigDefinition } from './ConfigDefinition';
import { type RawRow, TableDocument } from './document';
import { GameData } from './gameData';
import { from, getXMLByName, initObject, initXmlData, num, record, table, text } from './table';

/**
 * There is no `<?tables ...?>` head with lengths here, so `TableDocument` finds the tables by
 * scanning the tags.
 */
const data = (tables: string) => strToU8(`<?xml version="1.0"?><root><sdata>${tables}</sdata></root>`);
let pack: Record<string, Uint8Array>;

// `GameData` and the table definitions are singletons, so without this the documents and rows of
// one test would show up in the next. The fake reads `pack` at each call, so a test may replace
// the whole object.
beforeEach(() => {
  forgetSingles();
  clock.reset();
  pack = {};
  vi.spyOn(resources, 'get').mockImplementation((key) => pack[key]);
});
afterEach(() => {
  vi.restoreAllMocks();
});

test('tables can be read from XML with comments, entities, CDATA and attributes', () => {
  const document = new TableDocument(
    strToU8(`<?xml version="1.0" encoding="UTF-8"?><!DOCTYPE root>
    <!-- <root><sdata><goods><row><name>no</name></row></goods></sdata></root> -->
    <root note="a > b"><sdata>
      <goods kind='>'><!-- <row/> -->
        <row id="1"><name>&lt;剑&gt; &amp; &quot;盾&#x5200;&#20992;</name><intro><![CDATA[<b>&amp;]]> 轻</intro><pic/><goods>1</goods></row>
        <row><name lang="zh"></name><name>later</name></row><row/>
      </goods>
      <item/>
      <goods><row><name>second</name></row></goods>
    </sdata><more><equip><row/></equip></more></root>`),
  );
  // The CDATA makes `readPlainRow` give up on the first row, and `readRow` reads it again from its
  // start. Inside CDATA, `&amp;` stays as written. In the second row the empty first name wins
  // over "later", since `??=` replaces only null and undefined.
  expect(document.rows('goods')).toEqual([
    { name: '<剑> & "盾刀刀', intro: '<b>&amp; 轻', pic: '', goods: '1' },
    { name: '' },
    {},
  ]);
  expect(document.rows('item')).toEqual([]);
  // The scan stops at the end of the root's first container, so tables in `<more>` don't exist for
  // it.
  expect(document.rows('equip')).toBeUndefined();
  expect(getXMLByName({}, 'pic')).toBe('');
});

test('rowOf finds a single row, and only in its own table', () => {
  const rows = (...ids: number[]) => ids.map((id) => `<row><id>${id}</id><name>n${id}</name></row>`).join('');
  const document = new TableDocument(strToU8(`<root><sdata><a>${rows(1, 12)}</a><b>${rows(2)}</b></sdata></root>`));
  // The search includes the closing tag, so 1 doesn't match 12. Row 2 is only in table b.
  expect([1, 12, 2].map((id) => document.rowOf('a', 'id', id)?.name)).toEqual(['n1', 'n12', undefined]);
  expect(document.rowOf('b', 'id', 2)).toEqual({ id: '2', name: 'n2' });
  // The name is the row's second cell. The tag before it is `</id>`, which opens nothing, so
  // `rowOf` returns undefined.
  expect(document.rowOf('a', 'name', 'n1')).toBeUndefined();
});

test('a table comes from the first part that has it, even if it has no rows there', () => {
  const log = vi.spyOn(console, 'log').mockReturnValue();
  pack = {
    data1_zip: data('<b/>'),
    data2_zip: data('<a><row><id>2</id></row></a><b><row/></b>'),
    data3_zip: data('<a><row><id>3</id></row></a>'),
    client_sdata4_xml: strToU8('<root><sdata><c><row><id>4</id></row></c></sdata></root>'),
  };
  // This reads part 1 at once. Each tick of 300 ms then reads one more, so part 4 is still to come
  // when c is first asked for.
  GameData.instance.start(false);
  clock.tick(300);
  clock.tick(300);
  expect(GameData.instance.getXML('a')).toEqual([{ id: '2' }]);
  // An empty list is truthy, so the empty b of part 1 hides the filled one of part 2.
  expect(GameData.instance.getXML('b')).toEqual([]);
  expect(GameData.instance.getXML('c')).toBeUndefined();
  expect(log).toHaveBeenCalledExactlyOnceWith('没有数据表格 c');
  clock.tick(300);
  // Part 4 has no archive in the pack, so it comes from the bare document `client_sdata4_xml`.
  expect(GameData.instance.getXML('c')).toEqual([{ id: '4' }]);
});

test('a player who enters the game early gets all parts at once, and no part is read twice', () => {
  for (const part of [1, 2, 3, 4]) pack[`data${part}_zip`] = data(`<t${part}/>`);
  GameData.instance.start(false);
  clock.tick(100);
  // Each `loadXML` cancels the pending timer before it reads, and part 4 sets no new one. The
  // ticks below therefore find nothing left to read.
  GameData.instance.finish();
  const documents = [...GameData.instance.documents];
  // Parts count from 1, so index 0 is empty and has to be filtered out.
  expect(documents.filter(Boolean)).toHaveLength(4);
  for (let k = 0; k < 9; k++) clock.tick(300);
  GameData.instance.start(false);
  expect(GameData.instance.documents).toEqual(documents);
  expect(resources.get).toHaveBeenCalledTimes(4);
});

class ThingVo extends record({ itemId: from('id', num), name: text, price: num, effect: text }) {
  num = 0;
  tags?: string[];
  own?: string;
  /**
   * An accessor in place of a plain column: setting `effect` also overwrites `price`. For the row
   * with price 5 and effect "abc", the price ends as 3.
   */
  override get effect(): string {
    return this.own!;
  }
  override set effect(own: string) {
    this.own = own;
    this.price = own.length;
  }
  get double(): number {
    return this.price * 2;
  }
}
class ThingDefinition extends table('thing', ThingVo, 'itemId') {}

test('getVo returns copies, and of two rows with one id the later one counts', () => {
  pack.data_zip = data(`<thing>
    <row><id>7</id><name>old</name></row><row><id>3</id><price>x</price></row>
    <row><id>7</id><name>new</name><price>5</price><effect>abc</effect></row></thing>
    <game_config><row><id>30</id><value>1;2</value></row></game_config>`);
  GameData.instance.start(true);
  const things = new ThingDefinition();
  expect(things.rows.map(({ itemId }) => itemId)).toEqual([3, 7]);
  expect(things.find(3)!.price).toBe(0); // its missing effect sets the price to 0
  const copy = things.getVo(7);
  expect(copy).toMatchObject({ itemId: 7, name: 'new', price: 3, num: 0, double: 6 });
  copy.name = 'mine';
  expect(things.find(7)!.name).toBe('new');
  // An unknown id gives a blank object instead of undefined, so callers can't tell from the result
  // alone that the row is missing.
  expect(things.getVo(8)).toBeInstanceOf(ThingVo);
  expect(things.getVo(8).name).toBeUndefined();
  expect(ConfigDefinition.instance.getValueById(30)).toBe('1;2');
  expect(ConfigDefinition.instance.getValueById(31)).toBeUndefined();
});

test('a table that is read too early stays empty', () => {
  vi.spyOn(console, 'log').mockReturnValue();
  // This first access fixes the rows of the singleton as an empty list. Data that arrive later
  // don't change it, so no table may be touched before its part is loaded.
  expect(ConfigDefinition.instance.rows).toEqual([]);
  pack.data_zip = data('<game_config><row><id>30</id></row></game_config>');
  GameData.instance.start(true);
  expect(ConfigDefinition.instance.rows).toEqual([]);
});

test('initObject runs setters, skips computed fields, and copies lists', () => {
  const source = { effect: 'ab', double: 99, tags: ['a'] };
  const thing = new ThingVo();
  initObject(thing, source);
  source.tags.push('b');
  // `double` has only a getter, and assigning to it would throw. It is computed from the price
  // that the setter of `effect` left: 2 * 2, not 99.
  expect(thing).toMatchObject({ price: 2, double: 4, tags: ['a'] });
  initObject(thing, undefined);
  initObject(undefined, source);
});

test('initXmlData turns values into numbers if they are 0 or more, or if the field is a number', () => {
  class Vo {
    id = 0;
    level = 0;
  }
  const rows: RawRow[] = [
    { id: '1', level: '-1', a: '-1', b: '3', c: '', d: '1;2' },
    { id: '2', name: 'old' },
    { id: '2', name: 'new' },
  ];
  // "-1" becomes a number in `level`, which is a number in `Vo`, but stays text in the undeclared
  // `a`. The empty `c` gives no value, and the later row with id 2 replaces the earlier one.
  expect(initXmlData(Vo, rows)).toEqual({
    1: { id: 1, level: -1, a: '-1', b: 3, d: '1;2' },
    2: { id: 2, level: 0, name: 'new' },
  });
  expect(initXmlData(Vo, undefined)).toEqual({});
});
