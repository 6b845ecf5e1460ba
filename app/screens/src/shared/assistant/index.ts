export { ChatButton } from './chat-button.component.ts';
export { ChatPlace } from './chat-place.ts';
