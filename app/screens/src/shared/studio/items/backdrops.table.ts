import type { StudioGroup, StudioItem } from './studio-item.ts';
import { backdrop, flat, group } from './makers.ts';

const gradient = (id: string, name: string, colors: string[], angle = 60, speed = 0.3): StudioItem =>
  backdrop(id, name, { type: 'gradient', colors, angle, speed });

/** Grounds that move behind everything. */
export const BACKDROP_GROUPS: readonly StudioGroup[] = [
  group('soft', 'Soft colours', [
    gradient('dawn', 'Dawn', ['#ffd9c0', '#f6a5b5', '#b7a4e6']),
    gradient('lagoon', 'Lagoon', ['#0f4c5c', '#2a9d8f', '#a8e6cf'], 30),
    gradient('dusk', 'Dusk', ['#2b1e4f', '#7b3f7d', '#f08a5d'], 90),
    gradient('mint', 'Mint', ['#e8f8f0', '#b8e8d4', '#8fd3c1'], 120, 0.2),
    backdrop('drift', 'Drifting colours', {
      type: 'blobs',
      colors: ['#f7c59f', '#ef9a9a', '#b39ddb'],
      background: '#fff6ee',
      speed: 0.4,
    }),
    backdrop('night-drift', 'Northern night', {
      type: 'blobs',
      colors: ['#1d8a74', '#3251a8', '#6d3fa0'],
      background: '#0b1026',
      speed: 0.35,
    }),
  ]),
  group('patterns', 'Patterns', [
    backdrop('candy', 'Candy stripes', {
      type: 'stripes',
      colors: ['#ffe1e8', '#ffffff'],
      angle: 45,
      width: 90,
      speed: 0.4,
    }),
    backdrop('deck', 'Deck chair', {
      type: 'stripes',
      colors: ['#12507a', '#f4efe2'],
      angle: 0,
      width: 130,
      speed: 0.25,
    }),
    backdrop('polka', 'Polka dots', {
      type: 'dots',
      color: '#ffffff',
      background: '#e2725b',
      size: 26,
      gap: 120,
      speed: 0.3,
    }),
    backdrop('sheet', 'Squared paper', {
      type: 'grid',
      color: '#c6d8e6',
      background: '#fbfcfa',
      gap: 90,
      width: 3,
      speed: 0.2,
    }),
    backdrop('neon-grid', 'Night grid', {
      type: 'grid',
      color: '#7b5cff',
      background: '#0d0b1f',
      gap: 110,
      width: 4,
      speed: 0.5,
    }),
  ]),
  group('lively', 'Lively', [
    backdrop('surf', 'Surf', {
      type: 'waves',
      colors: ['#1b6ca8', '#3a9bc7', '#8fd0e0'],
      background: '#eaf7fa',
      speed: 0.5,
    }),
    backdrop('dunes', 'Dunes', {
      type: 'waves',
      colors: ['#e9b872', '#d98e57', '#a65b3c'],
      background: '#fdf0dc',
      speed: 0.25,
    }),
    backdrop('sunrise', 'Sunrise', {
      type: 'rays',
      colors: ['#ffc857', '#ffb02e'],
      count: 14,
      speed: 0.3,
    }),
    backdrop('spotlight', 'Fairground', {
      type: 'rays',
      colors: ['#c8374a', '#f6e8d5'],
      count: 18,
      speed: 0.4,
    }),
    backdrop('ripples', 'Ripples', {
      type: 'rings',
      colors: ['#ffffff'],
      color: '#ffffff',
      background: '#2f6f6b',
      gap: 130,
      width: 10,
      speed: 0.4,
    }),
    backdrop('party', 'Confetti', {
      type: 'confetti',
      colors: ['#ff5d73', '#ffd166', '#3ec6a8', '#4d7cfe'],
      background: '#fffaf2',
      count: 90,
      speed: 0.5,
    }),
  ]),
];

export const BACKDROP_ITEMS = flat(BACKDROP_GROUPS);
