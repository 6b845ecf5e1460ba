export { GradientFill } from './gradient-fill.component.ts';
export { GradientStopsEditor } from './gradient-stops.component.ts';
