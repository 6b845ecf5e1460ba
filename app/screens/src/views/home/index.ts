export { Home } from './home.component.ts';
