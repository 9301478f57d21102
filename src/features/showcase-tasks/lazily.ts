export { lazily } from '@/ui/lazily'
