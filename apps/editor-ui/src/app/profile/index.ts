export { AuthStore } from './auth-store.ts';
export { SignIn } from './sign-in.component.ts';
