// Faces of all heroes, one in each line: eyes, brows, mouth, nose and jaw. After them can follow a mark, the place of
// the eyes, and the direction of the gaze. A face has to fit what tables/heroRoster.ts says of the hero.

const faces = `
  nanzhujue clear sword smile none square
  nvzhujue lashes thin smile small slim
  hero1001 keen beam stern big lantern mark:soot
  hero1002 round short gap button round mark:freckles set:wide
  hero1003 sad worried wavy long gaunt mark:glasses
  hero1004 clear heavy aside small square mark:bandage
  hero1005 fierce beam hidden none square mark:mask
  hero1006 doll dots prim none heart gaze:up
  hero1007 round heavy tooth button pear mark:freckles set:low
  hero1008 almond sword hidden none slim mark:mask gaze:far
  hero1009 gentle arched stem long slim gaze:up
  hero1010 bead dots tongue none pear mark:soot set:wide
  hero1011 sleepy straight hidden none round mark:mask
  hero1012 phoenix arched full none heart mark:mole
  hero1013 weary heavy aside hooked lantern mark:scar
  hero1014 clear thin broad small round gaze:far
  hero1015 serene short smile none round mark:third
  hero1016 almond straight prim small slim
  hero1017 merry sad broad flat pear mark:laughter
  hero1018 gentle short broad button full set:wide
  hero1019 old bushy stern strong square mark:wrinkles
  hero1020 sharp short grin button square mark:soot
  hero1021 keen heavy smirk hooked lantern mark:patch
  hero1022 veiled soft cat none heart
  hero1023 keen straight hidden none slim mark:mask gaze:back
  hero1024 weary beam stern long long mark:slash
  hero1025 sleepy sad tongue red pear set:wide
  hero1026 round straight aside button heart mark:freckles
  hero1027 bead heavy gap none full set:low
  hero1028 cat thin smirk none slim gaze:back
  hero1029 almond straight stem long slim gaze:far
  hero1030 round soft grin button heart set:low
  hero1031 fierce bushy clenched flat lantern
  hero1032 sad thin firm none heart mark:tear gaze:down
  hero1033 sleepy straight prim none round set:low
  hero1034 gentle heavy broad strong lantern
  hero1035 sly arched smirk hooked gaunt mark:glasses
  hero1036 round beam gap button pear mark:bandage set:low
  hero1037 keen sword firm strong long set:high
  hero1038 phoenix sword stem none slim mark:slash
  hero1039 fierce flame grin strong square mark:scar
  hero1040 doll thin smile none heart gaze:up
  hero1041 cat sword tooth none slim mark:bandage
  hero1042 almond thin firm small slim gaze:far
  hero1043 narrow straight hidden none round mark:mask
  hero1044 weary sword smirk long gaunt gaze:down
  hero1045 wild bushy hidden hooked gaunt mark:third
  hero1046 wild soft cat none round mark:soot
  hero1047 bead soft prim button pear set:low
  hero1048 sad straight firm none slim mark:mole gaze:down
  hero1049 old hanging hidden long gaunt mark:wrinkles gaze:up
  hero1050 cat short tooth button heart mark:whiskers set:low
  hero1051 keen heavy grin big pear
  hero1052 gentle soft smile none round mark:mole gaze:down
  hero1053 clear straight smirk small heart mark:blindfold
  hero1054 merry heavy gap big pear
  hero1055 almond arched smile long heart gaze:far
  hero1056 sad worried pout none full mark:tear set:low
  hero1057 serene hanging hidden none peach
  hero1058 serene thin prim none heart mark:flower
  hero1059 fierce flame hidden none gaunt mark:mask gaze:far
  hero1060 round short cat button round mark:soot
  hero1061 bead short smile none full set:low
  hero1062 merry arched smile none round
  hero1063 old heavy stern strong square mark:scar
  hero1064 clear flame broad small square gaze:up
  hero1065 dot bushy gap flat lantern set:wide
  hero1066 serene thin full none heart mark:moon
  hero1067 round flame aside button full set:low
  hero1068 keen sword prim small square
  hero1069 almond sword firm long slim gaze:far
  hero1070 merry short grin small round
  hero1071 narrow straight stem flat square
  hero1072 doll soft broad none round
  hero1073 keen bushy firm long long mark:runes
  hero1074 phoenix sword firm none slim gaze:far
  hero1075 keen bushy clenched strong lantern mark:slash
  hero1076 keen straight oh small heart mark:monocle
  hero1077 sly none smirk hooked gaunt
  hero1078 sleepy soft cat none full set:low
  hero1079 narrow thin smirk long gaunt
  hero1080 sleepy worried tongue none full
  hero1081 sleepy thin prim long long mark:third
  hero1082 cat sword smirk none slim mark:tear
  hero1083 dot beam firm flat square
  hero1084 serene straight smile long heart
  hero1085 narrow heavy stern flat pear
  hero1086 lashes arched prim none heart mark:flower
  hero1087 keen thin firm long slim set:high
  hero1088 wild flame fangs none heart
  hero1089 narrow hanging hidden red gaunt
  hero1090 sad soft smile none slim mark:mole gaze:down
  hero1091 wild flame gap flat lantern mark:paint
  hero1092 sharp sword pout none heart mark:flower
  hero1093 cat flame grin strong long mark:whiskers
  hero1094 old beam stern strong square mark:scar
  hero1095 sharp straight stem long slim gaze:far
  hero1096 almond sword broad none slim mark:paint
  hero1097 sharp sword hidden none slim mark:mask gaze:down
  hero1098 veiled arched smirk small heart mark:mole
  hero1099 fierce flame clenched strong lantern mark:runes
  hero1100 almond sword full strong square mark:paint
  hero1101 serene arched smile long long mark:third
  hero1102 lashes thin prim none round mark:moon gaze:down
  hero1103 merry hanging hidden red peach
  hero1104 gentle sword smirk strong slim gaze:down
  hero1105 glow beam stern none gaunt
  hero1106 phoenix sword full none long mark:third
  hero1107 clear soft smile strong heart
  hero1108 lashes soft broad none heart mark:star gaze:up
  hero1109 sleepy sword fangs hooked gaunt
  hero1110 keen straight smile none slim
  hero1111 fierce bushy gap big lantern mark:paint
  hero1112 merry soft oh button full mark:freckles
  hero1113 sly thin smirk none slim
  hero1114 fierce flame fangs strong lantern mark:paint
  hero1115 keen beam firm strong square mark:third
  hero1116 serene thin smile none heart mark:flower
  hero1117 sad sword firm long long gaze:down
  hero1118 cat dots lips none heart mark:moon
  hero1119 serene thin firm long gaunt
  hero1120 phoenix arched lips none slim mark:flower`;

/**
 * The keys for the plain words of a line, in the order of the columns. "hero1001 keen beam stern
 * big lantern" gives eyes `keen`, brow `beam`, mouth `stern`, nose `big` and jaw `lantern`. A
 * column can't be left empty: without its word, all later ones would move to the wrong key and no
 * error would tell. That is why a face without a drawn nose says `none`. Whoever changes the order
 * here has to change it in every line of the table.
 */
const parts = ['eyes', 'brow', 'mouth', 'nose', 'jaw'];

/** The parts of each hero's face, with the names of people/look.ts. */
export const faceOf: Record<string, Record<string, string>> = Object.fromEntries(
  faces
    .trim()
    .split('\n')
    .map((line) => {
      // The `trim` above only cleans the two ends of the whole text, so all lines but the first
      // still start with spaces. Without this second `trim` the name would be an empty string, and
      // those heroes would overwrite each other under one key. Words have to be parted by exactly
      // one space: with two between `clear` and `sword`, the brow would become empty and `sword`
      // would land on the mouth.
      const [name, ...words] = line.trim().split(' ');
      // A word with a colon brings its own key, and a plain one gets its key from its place. `k`
      // counts both sorts, so tagged words have to come after the five plain ones. If `mark:soot`
      // stood first, the eyes would be read as the brow. Among themselves tagged words can stand
      // in any order, as with `mark:freckles set:wide`. A sixth plain word would end up under the
      // key "undefined". Keys before a colon aren't compared with any list, so a misspelt one
      // simply becomes another entry.
      const own = words.map((word, k) => (word.includes(':') ? word.split(':') : [parts[k], word]));
      // The default comes first so that a mark from the line replaces it: hero1001 gets `soot`,
      // while nanzhujue keeps `none`. The other way round, every mark would be lost. `set` and
      // `gaze` have no default, so hero1004 has neither key, and reading them gives undefined
      // although the type promises a string. If a key comes twice in a line, the last one counts,
      // and the same holds for a hero with two lines.
      return [name, { mark: 'none', ...Object.fromEntries(own) }];
    }),
);
