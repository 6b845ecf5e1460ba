import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'signs',
  name: 'Signs & Labels',
  description:
    'Street and road signs, door plaques, name tags, shelf and jar labels, open signs and wayfinding.',
  looks: [],
};

export default group;
