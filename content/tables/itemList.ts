/*
 * Holds the hand-written item lines, which item.ts puts before the series and turns into table
 * rows. A line has a fixed order of id, name, grade, look and text, then optionally where the item
 * comes from and extra columns. Items that can be opened carry a type and a `reward` in those
 * extra columns. The texts repeat the amounts by hand, as with the 5000 experience of item 111, so
 * text and reward have to change together. Dice and extra attempts are computed from short lists,
 * where the position sets the id: the third attempt item is 12107.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { ItemVo } from '../../src/config/tables/ItemDefinition';
import { CHOICE, REALM, USABLE } from '../../src/player/bag/rules';
import { INK, vertical } from '../art/materials';
import type { PictureOf } from '../art/pictures';

/**
 * Any columns of the item table, by the names in `ItemVo`. A line's last element has this type,
 * and item.ts spreads it over the finished row, so a column named here replaces the computed one:
 * a `guide` would take the place of the one made from the line's sixth element, and a `type` that
 * of `PLAIN`. Columns that a line doesn't name keep what item.ts gives them.
 */
export type Item = RowOf<typeof ItemVo>;
/** `look` is the item's own picture, or the name of a shared one. */
export type Line = [
  id: number,
  name: string,
  quality: number,
  look: PictureOf,
  intro: string,
  guide?: string,
  more?: Item,
];

/** A round pill. */
const pellet = (light: string, deep: string): PictureOf => ({
  drawing: `${vertical('pellet', light, deep)}<ellipse cx="45" cy="79" rx="25" ry="5" fill="${INK}" opacity=".3"/><circle cx="45" cy="46" r="29" fill="url(#pellet)" stroke="${INK}" stroke-width="3"/><path d="M22 52Q45 66 68 52" fill="none" stroke="#fff" stroke-opacity=".45" stroke-width="4"/><ellipse cx="36" cy="34" rx="10" ry="6.5" transform="rotate(-30 36 34)" fill="#fff" opacity=".8"/>`,
});

/** Items whose numbers are used by screens and tables of growth. Each has a name of its own. */
export const listed: Line[] = [
  // Heroes
  [101, '突破丹', 5, pellet('#f8d8ff', '#a04cd8'), '英雄突破所需的灵丹。', '16,1;20;19'],
  [102, '升星石', 5, ['round-star', 'orange'], '英雄升星所需，星光温润。', '16,2;27;19'],
  [103, '淬体液', 4, ['standing-potion', 'green'], '培养英雄时配合培养丹使用。', '44;19'],
  [104, '培养丹', 4, pellet('#e6ffb8', '#4fa82e'), '培养英雄的攻防与生命。', '44;71'],
  [105, '招募令', 4, 'zhaomuling', '可进行一次普通招募。', '36;71'],
  [106, '桂花酿', 4, ['sake-bottle', 'orange'], '请酒馆里的英雄喝，每壶亲密度+10。', '29;19'],
  [107, '点将令', 6, 'vip_zhaomuling', '可进行一次高级招募。', '36;37;19'],
  [108, '金锤', 5, ['flat-hammer', 'gold'], '砸开金蛋，看看里面有什么。', '55,1;36'],
  [109, '竞猜券', 4, ['ticket', 'green'], '为跨服比武中看好的一方助威。', '78'],
  [110, '改名帖', 5, ['quill-ink', 'purple'], '使用后可以换一个名字。', '19'],
  [119, '花灯', 5, ['lantern', 'red'], '做完节日里每天的小事就有，可以换节日礼物。', '144;168'],
  [118, '香饵', 4, ['fishing-lure', 'orange'], '狩猎时放下香饵，更容易捕获猎物。', '107;19'],

  // Small helps
  [
    111,
    '历练丹',
    4,
    pellet('#d6f2ff', '#3a8ee0'),
    '服用后获得5000点英雄经验。',
    '71;44',
    { type: USABLE, reward: some({ hero_exp: 5000 }) },
  ],
  [
    112,
    '招贤榜',
    5,
    ['scroll-unfurled', 'red'],
    '打开后获得10枚招募令。',
    '19',
    { type: USABLE, reward: some({ normalToken: 10 }) },
  ],
  [
    113,
    '点将台',
    7,
    ['scroll-unfurled', 'purple'],
    '打开后获得10枚点将令。',
    '19',
    { type: USABLE, reward: some({ highToken: 10 }) },
  ],
  [
    114,
    '酒坛',
    5,
    ['amphora', 'copper'],
    '打开后获得10壶桂花酿。',
    '19',
    { type: USABLE, reward: some({ liqueur: 10 }) },
  ],
  [
    115,
    '任选宝玉',
    5,
    ['gems', 'pink'],
    '打开后任选一种宝玉，每种各有20枚。',
    '19;27',
    { type: CHOICE, reward: some({ attackGem: 20, defenceGem: 20, magicGem: 20, healthGem: 20 }) },
  ],
  [
    116,
    '任选灵药',
    6,
    ['medicine-pills', 'orange'],
    '打开后任选一种灵药。',
    '19;44',
    { type: CHOICE, reward: some({ advancePill: 20, starStone: 10, trainingPill: 50, petPill: 30 }) },
  ],
  [
    117,
    '远行行囊',
    4,
    ['knapsack', 'wood'],
    '启程时朋友塞来的行囊，衣甲干粮一样不少。',
    '',
    // Heroes can't have a higher level than the player, so the pack also has experience for the player's first levels.
    {
      type: USABLE,
      reward: some({
        lord_exp: 468,
        copper: 20000,
        normalToken: 2,
        liqueur: 5,
        'equip:30141': 1,
        'equip:30142': 1,
        'equip:30143': 1,
        'equip:30144': 1,
      }),
    },
  ],

  [
    120,
    '圣者请帖',
    7,
    ['scroll-unfurled', 'gold'],
    '写上谁的名字，谁就来。请一位圣者同行。',
    '',
    // Heroes to choose from. None of them joins during the campaign.
    { type: CHOICE, reward: some({ 'hero:1098': 1, 'hero:1109': 1, 'hero:1112': 1, 'hero:1110': 1 }) },
  ],
  [
    121,
    '同行请帖',
    5,
    ['scroll-unfurled', 'purple'],
    '一位出剑，一位挡刀，请谁都不会错。',
    '',
    // The first choice of a new player: two heroes of the same grade. Neither joins during the campaign.
    { type: CHOICE, reward: some({ 'hero:1044': 1, 'hero:1037': 1 }) },
  ],

  // Garden
  [201, '青灵草', 3, ['herbs-bundle', 'green'], '培养英雄的攻击要用它。药园里最常见，清香提神。', '24'],
  [202, '赤焰花', 4, ['fire-flower', 'red'], '培养英雄的物防要用它。花瓣温热，夜里会发光。', '24'],
  [203, '紫玉菇', 5, ['mushrooms-cluster', 'purple'], '培养英雄的法防要用它。三年才长成一丛。', '24'],
  [204, '金丝参', 6, ['root-tip', 'gold'], '培养英雄的生命要用它。根须如金丝，是药中上品。', '24'],

  // Equipment
  [301, '精炼石', 4, ['minerals', 'blue'], '精炼装备所需。', '20;16,3;71'],
  [302, '攻玉', 4, ['emerald', 'red'], '镶嵌后提升攻击。', '27;44;19'],
  [303, '御玉', 4, ['emerald', 'blue'], '镶嵌后提升物防。', '27;44;19'],
  [304, '法玉', 4, ['emerald', 'purple'], '镶嵌后提升法防。', '27;44;19'],
  [305, '命玉', 4, ['emerald', 'green'], '镶嵌后提升生命。', '27;44;19'],
  [306, '星纹铁', 5, ['metal-bar', 'purple'], '装备升星所需，铁纹如星。', '154;28'],

  // Line-up, treasures, beasts, lord skills
  [311, '阵图残页', 4, ['papyrus', 'wood'], '记着古阵的只言片语，可提升阵法。', '44;19'],
  [321, '琉璃粉', 4, ['powder', 'blue'], '强化宝物所需。', '154;78,3'],
  [322, '琉璃心', 5, ['crystal-shine', 'purple'], '宝物每强化十级，要换一颗琉璃心。', '154;78,3'],
  [323, '点睛墨', 6, ['drop', 'gold'], '精炼宝物所需，一点便活。', '154;78,3'],
  [
    331,
    '兽灵果',
    4,
    ['berries-bowl', 'red'],
    '圣兽爱吃的灵果。',
    '107',
    { type: USABLE, reward: some({ lord_points: 2 }) },
  ],
  [332, '圣兽真言', 5, ['rune-stone', 'purple'], '提升圣兽的天赋技能。', '107;154'],
  [
    341,
    '兽书残卷',
    4,
    ['tied-scroll', 'wood'],
    '打开它，能拼出一本兽书。',
    '107;20',
    { type: USABLE, reward: some({ 'drop:341': 1 }) },
  ],
  [
    342,
    '兽书孤本',
    6,
    ['spell-book', 'red'],
    '打开它，得到一本少见的兽书。',
    '107;78,3',
    { type: USABLE, reward: some({ 'drop:342': 1 }) },
  ],

  // Awakening and stars
  [701, '通灵石', 6, ['crystal-eye', 'gold'], '可代替任何英雄的魂玉用于觉醒。', '31,3;78'],
  [801, '醒神香', 5, ['incense', 'orange'], '点上一炷，英雄便醒一分。觉醒所需。', '44;154'],
  [804, '占星券', 5, ['tarot-17-the-star', 'purple'], '可进行一次占星。', '139;36'],

  // Divine weapons
  [925, '神兵铁', 4, ['ore', 'silver'], '强化神兵所需。', '117'],
  [926, '淬灵液', 5, ['bubbling-flask', 'purple'], '精炼神兵所需。', '117'],
  [927, '剑胆', 5, ['dragon-orb', 'red'], '神兵的一缕灵识，强化到21级起要用。', '117'],
  [928, '器魂', 6, ['soul-vessel', 'gold'], '与神兵呼应的器魂，精炼到14级起要用。', '117'],

  // Pets
  [1102, '灵锁', 5, ['key-lock', 'purple'], '洗练时锁住一个心爱的技能。', '19'],
  [1103, '洗练露', 4, ['water-drop', 'green'], '重新领悟灵宠的技能。', '87;19'],
  [1104, '灵宠丹', 4, pellet('#ffe0a8', '#ee6f1c'), '培养灵宠所需。', '87'],
  [1105, '化形丹', 6, pellet('#ffc2b0', '#d8321e'), '灵宠每十次培养，要服一枚化形丹。', '87;78'],

  // Donations to the country's industries: medicine, fish, wood
  [1201, '当归', 3, ['root-tip', 'wood'], '捐给国家，发展药业。', '90;24', { donate: 10 }],
  [1202, '雪莲', 4, ['lotus-flower', 'ivory'], '捐给国家，发展药业。', '90;24', { donate: 30 }],
  [1203, '灵芝', 5, ['super-mushroom', 'red'], '捐给国家，发展药业。', '90;24', { donate: 80 }],
  [1204, '朱果', 6, ['berries-bowl', 'orange'], '捐给国家，发展药业。', '90;24', { donate: 200 }],
  [1205, '青鱼', 3, ['school-of-fish', 'green'], '捐给国家，发展渔业。', '90;23', { donate: 10 }],
  [1206, '红鲤', 4, ['clownfish', 'red'], '捐给国家，发展渔业。', '90;23', { donate: 30 }],
  [1207, '银鲟', 5, ['double-fish', 'silver'], '捐给国家，发展渔业。', '90;23', { donate: 80 }],
  [1208, '金龙鱼', 6, ['tropical-fish', 'gold'], '捐给国家，发展渔业。', '90;23', { donate: 200 }],
  [1209, '松木', 3, ['log', 'wood'], '捐给国家，发展林业。', '90;38', { donate: 10 }],
  [1210, '楠木', 4, ['wood-beam', 'wood'], '捐给国家，发展林业。', '90;38', { donate: 30 }],
  [1211, '紫檀', 5, ['wood-beam', 'purple'], '捐给国家，发展林业。', '90;38', { donate: 80 }],
  [1212, '沉香', 6, ['wood-pile', 'orange'], '捐给国家，发展林业。', '90;38', { donate: 200 }],

  // Destiny board
  ...['一', '二', '三', '四', '五', '六'].map(
    (face, k): Line => [
      11901 + k,
      `${face}点骰`,
      5,
      [`inverted-dice-${k + 1}`, 'ivory'],
      `在命途上恰好走${face}步。`,
      '139',
    ],
  ),
  [12001, '铜钥匙', 4, ['key', 'copper'], '打开命途上的铜宝箱。', '139'],
  [12002, '金钥匙', 6, ['key', 'gold'], '打开命途上的金宝箱。', '139'],

  // Items that give one more attempt at something today.
  ...(
    [
      [8, '商船令', 'galleon', '护送商船'],
      [9, '采药令', 'herbs-bundle', '药园采收'],
      [10, '比武令', 'crossed-swords', '竞技挑战'],
      [11, '天梯令', 'ladder', '天梯挑战'],
      [12, '开山令', 'mining', '野外采矿'],
      [13, '攻城令', 'siege-tower', '攻城挑战'],
      [17, '闯关令', 'dungeon-gate', '过关斩将'],
      [20, '探险令', 'compass', '奇遇探险'],
      [25, '狩猎令', 'bow-arrow', '山林狩猎'],
      [26, '荣耀令', 'laurels-trophy', '荣耀远征'],
    ] as const
  ).map(
    ([permission, name, icon, deed], k): Line => [
      12105 + k,
      name,
      5,
      [icon, 'orange'],
      `使用后，今日${deed}次数加一。`,
      '36;19',
      { type: USABLE, reward: `[permission:${permission}:1]` },
    ],
  ),

  // Secret realm
  [21001, '火把', 3, ['primitive-torch', 'orange'], '照亮秘境中的暗道。', '154', { type: REALM }],
  [21002, '绳索', 3, ['rope-coil', 'wood'], '越过断崖所需。', '154', { type: REALM }],
  [21003, '战书', 4, ['tied-scroll', 'red'], '递上战书，守将才肯与你单独较量。', '154', { type: REALM }],
  [21004, '避毒珠', 4, ['dragon-orb', 'green'], '瘴气不能近身。', '154', { type: REALM }],
  [21005, '古铜镜', 5, ['mirror-mirror', 'copper'], '映出隐藏的机关。', '154', { type: REALM }],
  [21006, '行军粮', 4, ['bowl-of-rice', 'ivory'], '使用后恢复全队的生命。', '154', { type: REALM }],
  [21007, '回春散', 5, ['powder-bag', 'green'], '使用后救回倒下的英雄。', '154', { type: REALM }],
];
