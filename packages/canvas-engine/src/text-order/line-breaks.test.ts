import { expect, test } from 'vitest';
import { partsOfWord } from './line-breaks.ts';

test.each([
  ['Geburtstagsfeier!', 'Geburtstagsfeier!'],
  ['Geburts\u00adtags\u00adfeier', 'Geburts\u00ad|tags\u00ad|feier'],
  ['결혼식에', '결혼식에'],
  ['الزفاف،', 'الزفاف،'],
  ['結婚式です。', '結|婚|式|で|す。'],
  ['（土）、「春」', '（土）、|「春」'],
  ['ケーキ、チョコ', 'ケー|キ、|チョ|コ'],
  ['人々が……', '人々|が……'],
  ['6月15日', '6|月|15|日'],
  ['約￥1,200円', '約|￥1,200|円'],
  ['東京Café・バー！', '東|京|Café・|バー！'],
  ['我们结婚了，', '我|们|结|婚|了，'],
  ['ขอเชิญร่วมงาน', 'ขอ|เชิญ|ร่วม|งาน'],
  ['เด็กๆ(ไทย)', 'เด็กๆ(ไทย)'],
])('a line may end within %s only at %s', (word, parts) => {
  expect(partsOfWord(word).join('|')).toBe(parts);
});
