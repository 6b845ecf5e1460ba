/*
 * Joins the posters of three lists into one group, together with the topics they are filed under,
 * and exports it as the default.
 */
import type { GroupOfLooks } from '../../group.ts';
import { classics } from './classics.ts';
import { neighbours } from './neighbours.ts';
import { occasions } from './occasions.ts';

/**
 * The `one` calls in occasions and neighbours name these topic ids, so an id changed here has to
 * change there too. The spreads keep the order classics, occasions, neighbours.
 */
const group: GroupOfLooks = {
  id: 'tutorial',
  name: 'Template with Tutorial',
  description: 'Whole posters to begin with.',
  topics: [
    { id: 'basic-typography', name: 'Basic Typography' },
    { id: 'modern-minimalist', name: 'Modern & Minimalist' },
    { id: 'creative-typography', name: 'Creative Typography' },
    { id: 'retro-vintage', name: 'Retro & Vintage' },
    { id: 'sports-streetwear', name: 'Sports & Streetwear' },
    { id: '3d-metallic', name: '3D & Metallic Effects' },
    { id: 'neon-light', name: 'Neon & Light Effects' },
    { id: 'distorted-experimental', name: 'Distorted & Experimental' },
    { id: 'artistic-image', name: 'Artistic & Image Typography' },
    { id: 'motion', name: 'Motion Typography' },
  ],
  looks: [...classics, ...occasions, ...neighbours],
};

export default group;
