/** Everything that the user's accounts are signed up for. */
export const MY_TASKS = '/subpackages/packageForActivity/activity-video-seeding-my-task/main'
