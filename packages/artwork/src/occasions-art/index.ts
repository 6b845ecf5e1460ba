import type { ArtGroup } from '../entries.ts';
import { HOME } from './home.ts';
import { KITCHEN } from './kitchen.ts';
import { LIGHTS } from './lights.ts';
import { MAKING } from './making.ts';
import { MUSIC } from './music.ts';
import { NOTICES } from './notices.ts';
import { OUTDOORS } from './outdoors.ts';
import { SCHOOL } from './school.ts';
import { WEDDING } from './wedding.ts';
import { WISHES } from './wishes.ts';

/** Occasions that people make cards for, beside the holidays. */
export const OCCASIONS_ART: readonly ArtGroup[] = [
  { id: 'wedding', name: 'Wedding', tags: 'wedding marriage bride groom love engagement', art: WEDDING },
  {
    id: 'school',
    name: 'School and graduation',
    tags: 'school graduation learning student class',
    art: SCHOOL,
  },
  {
    id: 'notices',
    name: 'Invitations and notices',
    tags: 'invitation notice opening sale job announcement',
    art: NOTICES,
  },
  { id: 'wishes', name: 'Wishes and thanks', tags: 'wishes card thanks family', art: WISHES },
  { id: 'lights', name: 'Festivals of light', tags: 'festival light holiday', art: LIGHTS },
  { id: 'home', name: 'Home and garden', tags: 'home house garden moving housewarming', art: HOME },
  { id: 'kitchen', name: 'Kitchen', tags: 'kitchen cooking recipe food', art: KITCHEN },
  { id: 'making', name: 'Making and wearing', tags: 'craft workshop clothes work', art: MAKING },
  { id: 'outdoors', name: 'Sport and outdoors', tags: 'sport outdoors travel fitness', art: OUTDOORS },
  { id: 'music', name: 'Music', tags: 'music song concert band party', art: MUSIC },
];
